#pragma once

#include <array>
#include <cstdint>

#include "backend/requests/IRequestTask.h"

namespace Session {

/// A reward from the offer wall comes as a message, and the server sends messages only with a reply. So for two days
/// after the player has opened the wall, the game asks for messages when it has sent no other request for some time,
/// less and less often. Times are the device's, in milliseconds.
class InboxPolling {
public:
    static constexpr std::array<std::int64_t, 6> Intervals{5'000, 10'000, 30'000, 300'000, 1'800'000, 43'200'000};
    static constexpr std::int64_t OfferWallPollingTime = 172'800'000;

    /// Continues where the last run of the game has stopped.
    void ReadStoredState();

    std::int64_t OfferWallOpenTime() const { return _offerWallOpenTime; }
    /// Starts again with the shortest interval.
    void SetOfferWallOpenTime(std::int64_t time);

    /// Called once a frame while the player is in the club.
    void PollIfDue();
    /// The player may be coming back from the offer wall. If the game has not asked since the wall was opened, it asks
    /// now.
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
