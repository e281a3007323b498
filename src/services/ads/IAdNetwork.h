#pragma once

#include <string>

#include "engine/tasks/Task.h"

namespace Advertisements {

/// What the game needs from an advertisement network. Its functions are called on the main thread; its tasks may
/// complete on any thread, or never.
class IAdNetwork {
public:
    enum class LoadStatus { Ready, NoFill, PlaybackError, RequestError };
    enum class ShowStatus { Finished, Aborted, Failed };

    template <class Status> struct Answer {
        Status Outcome{};
        std::string Message;
    };
    using Loading = engine::Task<Answer<LoadStatus>>;
    using Showing = engine::Task<Answer<ShowStatus>>;

    virtual ~IAdNetwork() = default;

    /// Whether advertisements may be chosen for this player.
    virtual void SetConsent(bool isGiven) = 0;

    virtual Loading LoadVideo() = 0;
    virtual Showing ShowVideo() = 0;

    virtual Loading LoadOfferWall() = 0;
    /// The task completes when the wall closes.
    virtual engine::Task<> ShowOfferWall() = 0;
};

}  // namespace Advertisements
