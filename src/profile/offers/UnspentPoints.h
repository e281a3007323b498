#pragma once

#include <cstdint>

namespace Hints {

/// Skill points that the player leaves lying about help more than anything that costs coins.
class UnspentPoints {
public:
    /// So many are named beside the result of a match, before anything worth buying.
    static constexpr std::int32_t WorthAWord = 5;
    /// So many may be why a match was lost.
    static constexpr std::int32_t Many = 10;

    /// Whether they are that many, and a good part of all that the player has ever had.
    static bool MayHaveCostTheMatch(std::int32_t points);

    /// Whether the coach must speak of them even while he pauses: when ten have gathered, but only once a season.
    static bool IsReminderDue(std::int32_t points);
    static void OnReminded();
};

}  // namespace Hints
