#include "match/referee/statistics/DefeatAdvice.h"

#include <algorithm>
#include <cmath>
#include <map>

#include "core/types/GameplayExtentions.h"
#include "match/referee/statistics/MatchStatisticsData.h"

namespace {

using enum DefeatAdvice;

/// A stroke that lands nearer to the middle line than this makes nobody run, in metres.
constexpr float MiddleOfCourt = 1.5f;

// A fault is worth a word when it has cost so many points, and such a share of all that were lost.
constexpr int LeastPoints = 2;
constexpr float LeastShare = 0.25f;

bool IsStrokeOfPlayer(const BallHitStatisticsData& strike) {
    return IsBottom(strike.ShotFromCourtSide) && strike.ShotType != ShotTypes::Serve;
}

bool HasPlayedToTheMiddle(const ServeStatisticsData& rally) {
    int strokes = 0;
    float width = 0;
    for (const BallHitStatisticsData& strike : rally.BallHitStatistics) {
        if (!IsStrokeOfPlayer(strike)) continue;
        ++strokes;
        width += std::abs(strike.BallTargetPos.x);
    }
    return strokes > 0 && width < MiddleOfCourt * static_cast<float>(strokes);
}

DefeatAdvice AdviceAfter(const ServeStatisticsData& lostPoint) {
    if (lostPoint.GoalReason == GoalReasonTypes::MissingShootPoint) return SwingAtAll;

    const BallHitStatisticsData& last = lostPoint.BallHitStatistics.back();
    if (IsBottom(last.ShotFromCourtSide)) {
        if (last.ShotType == ShotTypes::Serve) return ServeSafely;
        if (last.Timing == TimingState::Early || last.Timing == TimingState::Late) return FindTiming;
        return lostPoint.GoalReason == GoalReasonTypes::BounceOutOfCourt ? AimInside : None;
    }
    if (HasPlayedToTheMiddle(lostPoint)) return PlayWider;
    return last.IsMissingRecovery ? RunBack : None;
}

}  // namespace

DefeatAdvice ChooseDefeatAdvice(const MatchStatisticsData& match) {
    std::map<DefeatAdvice, int> points;
    int lostPoints = 0;
    for (const ServeStatisticsData& point : match.ServesStatistics) {
        if (!IsTop(point.GoalOfSide) || point.BallHitStatistics.empty()) continue;
        ++lostPoints;
        ++points[AdviceAfter(point)];
    }
    points.erase(None);
    if (points.empty()) return None;

    const auto [advice, count] = *std::ranges::max_element(points, {}, [](const auto& entry) { return entry.second; });
    return count >= LeastPoints && count >= LeastShare * lostPoints ? advice : None;
}
