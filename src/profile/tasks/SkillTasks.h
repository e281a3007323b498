#pragma once

#include "data/skills/SkillPointsDictionary.h"
#include "profile/tasks/ProfileTask.h"

// Both change the profile first. Neither looks at the skill points at hand: the server's wallet corrects a difference.

class UpgradeSkillsTask : public ProfileTask<> {
public:
    UpgradeSkillsTask(PlayerController& controller, Data::SkillPointsDictionary deltas)
        : ProfileTask(controller), _deltas(std::move(deltas)) {}

private:
    engine::Routine Perform() override;
    /// Returns the points that it took.
    std::int32_t Upgrade(SkillPointType skill, std::int32_t levels);

    const Data::SkillPointsDictionary _deltas;  // levels to add
};

class ResetSkillsTask : public ProfileTask<> {
public:
    using ProfileTask::ProfileTask;

private:
    engine::Routine Perform() override;
};
