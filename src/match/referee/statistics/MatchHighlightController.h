#pragma once

#include <cstdint>
#include <optional>
#include <string>

#include "core/types/MatchTypes.h"
#include "engine/math/Curve.h"
#include "match/referee/GoalReasonTypes.h"

struct BallHitStatisticsData;
struct MatchStatisticsData;
struct Record;
struct ServeStatisticsData;

/// Rates how good a point was to watch, and keeps a recording of what was seen down to each side's best point. It is
/// the referee's: `Grid::JDG->MatchHighlightController()`.
class MatchHighlightController {
public:
    /// What any strike is worth, by its number in the rally; the serve is 1.
    engine::Curve BallHitScoreProgression = engine::Curve::Linear({{1, 0}, {2, 28}, {12, 38}});

    /// The sum over the strikes, with a heavy penalty once the point is marked as decided by an error. The rating that
    /// is stored with a point is taken just before that mark.
    std::int32_t CalculateServeScore(const ServeStatisticsData& serve) const;
    std::int32_t CalculateHitScore(const BallHitStatisticsData& hit) const;
    std::string GetHighlightScoreLog(const MatchStatisticsData& statistics) const;

    static bool IsCutHighlightsFromRecording(MatchTypes matchType);

    /// Keeps the best points in the recording: cuts out the last point, or the kept point that the last one has
    /// outshone.
    void OnBeforeNewServe() const;
    /// Cuts the recording for the last time, and returns the sum of the kept points' ratings. Returns none for a match
    /// whose recording is not cut, and when the opponent was weakened.
    std::optional<std::int32_t> OnMatchEnd(MatchTypes matchType, const MatchStatisticsData& statistics) const;

    /// A last point that is not worth keeping stays all the same: whole with `isFullServeForLastShotMoment`, or else
    /// from `frameToCutAfter` on, if that is given.
    static void SelectAndCutMatchHighlightAndMatchReview(std::optional<std::int32_t> frameToCutAfter,
                                                         bool isFullServeForLastShotMoment, Record& record);

    static bool IsFailedRecovery(const BallHitStatisticsData& hit);
    static bool IsToNetRecovery(const BallHitStatisticsData& hit);
    static bool IsShotBehindOpponentBack(glm::vec3 ballTarget, glm::vec3 receiver, float distance);
    /// Unlike the statistics, it takes a ball that leaves the game area for an error.
    static bool IsErrorGoalReason(GoalReasonTypes reason);
};
