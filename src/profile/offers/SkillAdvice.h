#pragma once

#include <cstdint>
#include <optional>

#include "data/skills/SkillPointType.h"

struct MatchStatisticsData;
struct PlayerData;

namespace Hints {

/// The skill that would help the player most. The coach names it after a match, and from then on it is marked among the
/// skills.
class SkillAdvice {
public:
    /// Begins with what this match lacked most, and remembers that. None if there is no skill that the points suffice
    /// for.
    static std::optional<SkillPointType> After(const MatchStatisticsData& match, std::int32_t points);
    /// The same for these skills, as they grow: once that one is clearly above what is usual, the one that is the
    /// furthest behind, if any is. `None` before the first match that he has spoken of.
    static SkillPointType For(const PlayerData& player, std::int32_t points);
    /// Whether he names it for what the last match lacked; otherwise because it is behind.
    static bool IsForLastMatch(SkillPointType skill);

    /// What somebody with as many points has who has spent them all, and on every skill alike. The opponents' skills
    /// would be no measure: they are far higher than a newcomer's, and the newcomer wins.
    static std::int32_t UsualLevel(const PlayerData& player, SkillPointType skill);
};

}  // namespace Hints
