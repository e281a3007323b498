#pragma once

#include <vector>

#include "profile/tasks/ProfileTask.h"
#include "services/facebook/IngameFriendInfo.h"

/// Tells the server who the player's friends are, and then asks which of them play this game.
class GetFriendsTask : public ProfileTask<std::vector<IngameFriendInfo>> {
public:
    using ProfileTask::ProfileTask;

private:
    engine::Routine Perform() override;
};

/// Reports every achievement whose progress the platform has wrong. The task never fails.
class UpdateAchievementsTask : public ProfileTask<> {
public:
    using ProfileTask::ProfileTask;

private:
    engine::Routine Perform() override;
};
