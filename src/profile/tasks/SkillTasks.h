#pragma once

#include "data/skills/SkillPointsDictionary.h"
#include "profile/tasks/ProfileTask.h"

// Both tasks change the profile first. Neither checks whether the player has enough skill points; if there is a
// difference, the server's wallet corrects it.

class UpgradeSkillsTask : public ProfileTask<> {
public:
    UpgradeSkillsTask(PlayerController& controller, Data::SkillPointsDictionary deltas)
        : ProfileTask(controller), _deltas(std::move(deltas)) {}

private:
    engine::Routine Perform() override;
    /// Returns the skill points that were spent.
    std::int32_t Upgrade(SkillPointType skill, std::int32_t levels);

    const Data::SkillPointsDictionary _deltas;  // levels to add
};

class ResetSkillsTask : public ProfileTask<> {
public:
    using ProfileTask::ProfileTask;

private:
    engine::Routine Perform() override;
};
