#include "match/referee/statistics/DefeatAdvice.h"

#include <algorithm>
#include <cmath>
#include <functional>
#include <glm/geometric.hpp>
#include <map>

#include "core/types/GameplayExtentions.h"
#include "match/referee/statistics/MatchStatisticsData.h"

namespace {

using enum DefeatAdvice;

/// A stroke that lands nearer to the middle line than this makes nobody run, in metres.
constexpr float MiddleOfCourt = 1.5f;

/// Also in metres: nobody is in trouble who has to run no further.
constexpr float ShortWay = 2;

// A fault is worth a word when it has cost so many points, and such a share of all that were lost.
constexpr int LeastPoints = 2;
constexpr float LeastShare = 0.25f;
constexpr int ManyAtNet = 3;

/// After so many strokes of the player it is known where the opponent likes to stand.
constexpr int StrokesToKnowPlace = 8;

/// Whoever has struck so many percent of the balls at the right moment has lost for other reasons.
constexpr std::int32_t GoodTiming = 85;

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

/// Whether the ball went past the player on the other side, or they had not run back at all.
bool IsCaughtOutWide(const BallHitStatisticsData& winner) {
    const float player = winner.RecivingCharacterPos_RecoveryEnd.x;
    return winner.IsMissingRecovery || (std::abs(player) > MiddleOfCourt && player * winner.BallTargetPos.x < 0);
}

/// Why the opponent could play such a good stroke, though the player had done nothing wrong.
DefeatAdvice AdviceAgainstWinner(const BallHitStatisticsData& own, const BallHitStatisticsData& winner) {
    if (glm::distance(own.RecivingCharacterPos_RecoveryEnd, winner.HittingCharacterPos) > ShortWay) return AttackFirst;
    return own.ShotType == ShotTypes::Serve ? ServeAway : AimAway;
}

/// A rally may have been lost for several reasons.
std::vector<DefeatAdvice> AdviceAfter(const ServeStatisticsData& lostPoint) {
    if (lostPoint.GoalReason == GoalReasonTypes::MissingShootPoint) return {SwingAtAll};

    const auto& strikes = lostPoint.BallHitStatistics;
    const BallHitStatisticsData& last = strikes.back();
    if (IsBottom(last.ShotFromCourtSide)) {
        if (last.ShotType == ShotTypes::Serve) return {ServeSafely};
        if (IsMistimed(last.Timing)) return {FindTiming};
        if (lostPoint.GoalReason == GoalReasonTypes::BounceOutOfCourt) return {AimInside};
        return {};
    }

    if (DefeatReview::IsLostAtNet(lostPoint)) return {LobOver};
    if (strikes.size() == 1) return {ReachServes};

    std::vector<DefeatAdvice> advice;
    const BallHitStatisticsData& own = strikes[strikes.size() - 2];
    if (IsStrokeOfPlayer(own) && IsMistimed(own.Timing)) advice.push_back(FindTiming);  // it is easy to attack
    if (own.IsTired) advice.push_back(SaveBreath);
    if (std::abs(last.BallTargetPos.z) < BallHitStatisticsData::ShortBall) {
        advice.push_back(RunForward);
    } else if (IsCaughtOutWide(last)) {
        advice.push_back(RunBack);
    }
    if (HasPlayedToTheMiddle(lostPoint)) advice.push_back(PlayWider);
    if (advice.empty()) advice.push_back(AdviceAgainstWinner(own, last));
    return advice;
}

}  // namespace

DefeatReview DefeatReview::Of(const MatchStatisticsData& match) {
    DefeatReview review;
    std::map<DefeatAdvice, int> points;
    for (const ServeStatisticsData& point : match.ServesStatistics) {
        if (!IsTop(point.GoalOfSide) || point.BallHitStatistics.empty()) continue;
        ++review.LostPoints;
        for (const DefeatAdvice advice : AdviceAfter(point)) ++points[advice];
    }

    const MatchSideData& own = match.BottomPlayer;
    if (own.Strokes > 0 && own.PerfectStrokes * 100 / own.Strokes >= GoodTiming) points.erase(FindTiming);
    if (points.contains(AttackFirst) && IsDropShotMissing(match)) {
        auto outOfReach = points.extract(AttackFirst);
        outOfReach.key() = DropShot;
        points.insert(std::move(outOfReach));
    }
    for (const auto& [advice, count] : points) {
        if (count >= LeastPoints && count >= LeastShare * review.LostPoints) review.Habits.push_back({advice, count});
    }
    std::ranges::stable_sort(review.Habits, std::greater(), [](const Habit& habit) {
        return std::pair(habit.Advice == LobOver && habit.Points >= ManyAtNet, habit.Points);
    });
    return review;
}

bool DefeatReview::IsLostAtNet(const ServeStatisticsData& point) {
    if (!IsTop(point.GoalOfSide) || point.BallHitStatistics.empty()) return false;

    const BallHitStatisticsData& last = point.BallHitStatistics.back();
    return IsTop(last.ShotFromCourtSide) && std::abs(last.HittingCharacterPos.z) < BallHitStatisticsData::NetPlayer;
}

bool DefeatReview::IsDropShot(const BallHitStatisticsData& strike) {
    // Timed strokes fly deep unless they fail. Whoever only just reaches a ball, or volleys it, has not chosen either.
    const bool isChosen = strike.Timing == TimingState::None &&
                          (strike.ShotType == ShotTypes::None || strike.ShotType == ShotTypes::Slice);
    return isChosen && IsBottom(strike.ShotFromCourtSide) &&
           std::abs(strike.BallTargetPos.z) < BallHitStatisticsData::ShortBall;
}

bool DefeatReview::IsDropShotMissing(const MatchStatisticsData& match) {
    int strokes = 0, toFarBack = 0;
    for (const ServeStatisticsData& point : match.ServesStatistics) {
        for (const BallHitStatisticsData& strike : point.BallHitStatistics) {
            if (!IsStrokeOfPlayer(strike)) continue;
            if (IsDropShot(strike)) return false;
            ++strokes;
            toFarBack += std::abs(strike.RecivingCharacterPos_RecoveryEnd.z) > BallHitStatisticsData::FarBack;
        }
    }
    return strokes >= StrokesToKnowPlace && toFarBack * 2 > strokes;
}
