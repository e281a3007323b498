#pragma once

#include <set>
#include <string_view>

struct BallHitStatisticsData;
struct GoalEventArgs;

namespace UI::Match {

/// What the opponent calls over the net after a point. In the match that ends the first lessons, that is the coach, who
/// has a word nearly every time. Others speak when the point gives them a reason, never twice running, and say nothing
/// twice in a match.
class OpponentsRemarks {
public:
    /// The key of the text; empty where there is none: also after a fault or the last point, when no swing came, in
    /// trainings and in replays.
    std::string_view After(const GoalEventArgs& goal);

    /// A wild shot that has just met the line.
    static bool IsLucky(const BallHitStatisticsData& stroke);

private:
    std::set<std::string_view> _said;
    bool _hasJustSpoken = false;
};

}  // namespace UI::Match
