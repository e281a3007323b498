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
    /// Chooses by how the player has played, and keeps the choice. None if there is no skill that the points suffice
    /// for.
    static std::optional<SkillPointType> After(const MatchStatisticsData& match, std::int32_t points);
    /// What he has chosen last, until it is well above what is usual in the league: then the skill that lags behind it
    /// most. `None` as long as he has not chosen.
    static SkillPointType For(const PlayerData& player, std::int32_t points);

    /// The mean level of the others in the player's league, with their equipment; none without a league.
    static std::optional<std::int32_t> UsualLevel(SkillPointType skill);
};

}  // namespace Hints
