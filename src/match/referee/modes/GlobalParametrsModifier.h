#pragma once

#include <cstdint>
#include <optional>

#include "core/types/MatchTypes.h"
#include "data/skills/PlayerSkills.h"

class Character;

/// Gives both characters other skills for the length of a match: those of a beginner in the tutorial, raised ones where
/// a developer asks. Replays and server matches keep theirs. It is the referee's: `Grid::JDG->ParametrsModifier()`.
class GlobalParametrsModifier {
public:
    bool IsModifyParametrs = false;
    /// When set, the amounts are levels, limited by each skill's cap; otherwise they are skill points.
    bool UseSkillCap = true;
    std::int32_t BottomCharacterModificationAmount = 0;
    std::int32_t TopCharacterModificationAmount = 0;

    void OnMatchStart(Character& bottomCharacter, Character& topCharacter, MatchTypes matchType);
    void OnMatchEnd(Character& bottomCharacter, Character& topCharacter, MatchTypes matchType);

private:
    struct OriginalSkills {
        Data::PlayerSkills Bottom, Top;
    };

    void Raise(Character& character, std::int32_t amount) const;

    std::optional<OriginalSkills> _originalSkills;
};
