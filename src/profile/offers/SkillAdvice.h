#pragma once

#include <cstdint>
#include <optional>

#include "data/skills/SkillPointType.h"

struct MatchStatisticsData;

namespace Hints {

/// The skill that would help the player most. The coach names it after a defeat, and from then on it is marked among
/// the skills.
class SkillAdvice {
public:
    /// Chooses by how the player has lost, and keeps the choice. None if there is no skill that the points suffice for.
    static std::optional<SkillPointType> After(const MatchStatisticsData& defeat, std::int32_t points);
    /// What he has named last; `None` as long as he has not.
    static SkillPointType Last();
};

}  // namespace Hints
