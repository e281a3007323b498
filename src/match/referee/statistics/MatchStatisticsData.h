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
    const BallHitStatisticsData* LastBallHitStatistics;  // none when nobody has struck the ball since the serve began
};

/// The sum of a match, which the referee fills: `Grid::JDG->MatchStatistics()`. The bottom side is the local player's.
struct MatchStatisticsData : MatchOutcome {
    using ScoreType = ::ScoreType;

    /// Raised after every point, before the score counts it; not after a first fault.
    static inline engine::Event<const MatchStatisticsUpdateEventArgs&> MatchStatisticsUpdate_E;

    // The following values are neither recorded nor sent to the server.
    GoalReasonTypes LastGoalReason = GoalReasonTypes::Common;
    PlayerCourtSides LastGoalSide = PlayerCourtSides::BottomPlayer;
    float FullMatchDuration = 0;
    std::int32_t TotalServeCount = 0;
    std::int32_t TotalBallHitsCount = 0;
    std::int32_t TapCount = 0;
    std::int32_t SwipeCount = 0;
    std::int32_t TapForShotCount = 0;
    std::vector<ServeStatisticsData> ServesStatistics;

    /// The running serve; none before the first. The pointer is valid until the next serve.
    const ServeStatisticsData* CurrentServeStatistics() const;
    ServeStatisticsData* CurrentServeStatistics();
    /// The last strike since this serve began; while there is none, the last one of the serve before, if it was struck.
    const BallHitStatisticsData* GetLastBallHitStatistics() const;
    /// Returns the top side's statistics for `None`.
    MatchSideData& GetStatisticsForSide(PlayerCourtSides side);

    /// Whether a point that ended so was won outright rather than given away.
    static bool IsWinner(GoalReasonTypes reason);

    void OnNewServe(PlayerCourtSides serveSide);
    void OnBallHit(const HitBallEventArgs& hit);
    /// Counts a decision of the referee. `scoreOfSide` is `None` for a first fault; `ball` may be null.
    void AddScore(PlayerCourtSides scoreOfSide, GoalReasonTypes reason, const Ball* ball);
    /// Takes over the games of the sets at the end of the match. A set without a won game is left out.
    void AddGames(const Score& score);

    std::string GetLog() const;
};
