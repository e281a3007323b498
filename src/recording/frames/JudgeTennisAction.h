#pragma once

#include <optional>

#include "match/referee/statistics/ServeStatisticsData.h"
#include "recording/frames/BaseGameplayAction.h"
#include "recording/frames/JudgeFrame.h"
#include "recording/recorder/RecordObjectPool.h"

/// The start of a serve, from which a replay can begin; and, once its rally is over, how that ended.
struct JudgeTennisAction : BaseGameplayAction, PooledRecord<JudgeTennisAction> {
    JudgeFrameFullScore BeforeNewServeJudgeState;
    ServeCharactersState BeforeNewServeCharactersState;

    /// The seed of the gameplay generator, and how many numbers it had drawn when the serve began.
    std::int32_t Seed = 0;
    std::int32_t RandomGeneratorItteration = 0;

    /// How the rally before this serve ended, and in which step.
    GoalReasonTypes GoalReason = GoalReasonTypes::Common;
    std::int32_t GoalFrame = 0;

    std::int32_t ServeFinalGoalFrame = 0;  // 0 while the rally goes on
    ScoreFullSerializable ServeFinalScore;
    std::optional<ServeStatisticsData> Statistics;  // not written

    /// It was moved to a later step, so that a cut recording begins with the last ball.
    bool IsActionShiftedForLastBallAnimationReplay = false;

    JudgeTennisAction& Init(const JudgeFrameFullScore& judgeState, const ServeCharactersState& charactersState,
                            std::int32_t frameNumber, std::int32_t seed, std::int32_t iteration,
                            GoalReasonTypes goalReason, std::int32_t goalFrame);

    /// None while the rally goes on, after a fault, and where the points begin anew because a game is over.
    PlayerCourtSides PointWinner() const;

    void ShiftFrameNumber(std::int32_t shift) override;
    void Reset() override { *this = {}; }
    void Serialize(RecordBinaryWriter& writer) const override;
    void Deserialize(RecordBinaryReader& reader) override;
};
