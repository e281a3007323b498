#pragma once

#include <string>
#include <vector>

#include "data/competition/MatchOutcome.h"
#include "engine/base/Event.h"
#include "match/referee/statistics/ServeStatisticsData.h"

class Ball;
struct MatchStatisticsData;
struct Score;

struct MatchStatisticsUpdateEventArgs {
    const MatchStatisticsData* MatchStatistics;
    const ServeStatisticsData* ServeStatistics;
    const BallHitStatisticsData* LastBallHitStatistics;  // none when nobody struck in this serve
};

/// The sum of a match, which the referee fills: `Grid::JDG->MatchStatistics()`. The bottom side is the local player's.
struct MatchStatisticsData : MatchOutcome {
    using ScoreType = ::ScoreType;

    /// After every point, before the score counts it; not after a first fault.
    static inline engine::Event<const MatchStatisticsUpdateEventArgs&> MatchStatisticsUpdate_E;

    // Neither recorded nor sent.
    GoalReasonTypes LastGoalReason = GoalReasonTypes::Common;
    PlayerCourtSides LastGoalSide = PlayerCourtSides::BottomPlayer;
    float FullMatchDuration = 0;
    std::int32_t TotalServeCount = 0;
    std::int32_t TotalBallHitsCount = 0;
    std::int32_t TapCount = 0;
    std::int32_t SwipeCount = 0;
    std::int32_t TapForShotCount = 0;
    std::vector<ServeStatisticsData> ServesStatistics;

    /// None before the first serve; good until the next one.
    const ServeStatisticsData* CurrentServeStatistics() const;
    ServeStatisticsData* CurrentServeStatistics();
    /// Of the serve before while nobody has struck in this one; may be none.
    const BallHitStatisticsData* GetLastBallHitStatistics() const;
    /// The top side's for None.
    MatchSideData& GetStatisticsForSide(PlayerCourtSides side);

    /// Whether a point that ended so was won outright rather than given away.
    static bool IsWinner(GoalReasonTypes reason);

    void OnNewServe(PlayerCourtSides serveSide);
    void OnBallHit(const HitBallEventArgs& hit);
    /// The side is None for a first fault; the ball may be none.
    void AddScore(PlayerCourtSides scoreOfSide, GoalReasonTypes reason, const Ball* ball);
    /// At the match end: the games of every set in which one was won.
    void AddGames(const Score& score);

    std::string GetLog() const;
};
