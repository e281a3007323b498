#pragma once

#include <array>
#include <cstdint>

#include "backend/requests/IRequestTask.h"

namespace Session {

/// A reward of the offer wall arrives in the inbox, and the inbox comes only with a reply. So for two days after the
/// wall was opened the game asks for it, ever more rarely, whenever it has been quiet. Times are the device's, in
/// milliseconds.
class InboxPolling {
public:
    static constexpr std::array<std::int64_t, 6> Intervals{5'000, 10'000, 30'000, 300'000, 1'800'000, 43'200'000};
    static constexpr std::int64_t OfferWallPollingTime = 172'800'000;

    /// Takes up the series of the last run.
    void ReadStoredState();

    std::int64_t OfferWallOpenTime() const { return _offerWallOpenTime; }
    /// Begins the series anew.
    void SetOfferWallOpenTime(std::int64_t time);

    /// Once a frame, while the player is in the club.
    void PollIfDue();
    /// The player may be coming back from the wall: asks at once, unless the series is under way.
    void OnResumed() const;
    void ResetState() { _offerWallOpenTime = 0; }

    static Networking::RequestTaskPtr<> AskForMessages();

private:
    static constexpr std::int32_t Off = -1;

    bool IsOfferWallRecent() const;
    void StoreIntervalIndex(std::int32_t index);

    std::int64_t _offerWallOpenTime = 0;
    std::int32_t _intervalIndex = Off;
};

}  // namespace Session
