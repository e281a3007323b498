#pragma once

#include "data/competition/LeaderboardRecord.h"
#include "profile/tasks/ProfileTask.h"

/// Loads the best players of the world or of the player's region, of one league level or of all. The list may be two
/// minutes old, but the player's own row is always up to date.
class GetTopPlayersTask : public ProfileTask<std::vector<Data::LeaderboardRecord>> {
public:
    using Rows = std::vector<Data::LeaderboardRecord>;
    static constexpr std::size_t MaxRows = 100;

    GetTopPlayersTask(PlayerController& controller, bool global, std::int32_t level)
        : ProfileTask(controller), _global(global), _level(level) {}

    bool Cancel() override;

    /// Sorts and numbers the rows. If the list is full and the player is better than somebody in it, the last row is
    /// replaced by the player's.
    static Rows WithPlayer(Rows rows, const PlayerData& player);

private:
    engine::Routine Perform() override;

    const bool _global;
    const std::int32_t _level;
    Networking::RequestTaskPtr<Rows> _request;
};
