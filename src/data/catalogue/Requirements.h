#pragma once

#include <string>

#include "data/skills/SkillPointsDictionary.h"

struct PlayerData;

namespace Data {

/// What unlocks an item, a skill, an action or a feature. A level of 0 or 1 asks for nothing.
struct Requirements {
    std::int32_t LeagueLevel = 0;
    std::int32_t PlayerLevel = 0;
    SkillPointsDictionary Skills;  // trained levels; equipment does not count

    bool Check(const PlayerData& playerData) const;

    /// The sentence that tells the player what is still missing.
    std::string BuildRequirementsString(const PlayerData& playerData) const;

    template <class V> static void Fields(V& v) {
        v("LeagueLevel", &Requirements::LeagueLevel);
        v("PlayerLevel", &Requirements::PlayerLevel);
        v("Skills", &Requirements::Skills);
    }
};

}  // namespace Data
