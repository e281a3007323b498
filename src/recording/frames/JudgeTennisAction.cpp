/*
 * Fills, shifts and stores the record of one serve, which also holds the end of its rally. Init
 * sets what is known when the serve starts; the ServeFinal fields are filled in later, and
 * PointWinner then compares the scores from both ends.
 */
#include "recording/frames/JudgeTennisAction.h"

#include "core/util/RecordFields.h"

using namespace RecordFields;

JudgeTennisAction& JudgeTennisAction::Init(const JudgeFrameFullScore& judgeState,
                                           const ServeCharactersState& charactersState, std::int32_t frameNumber,
                                           std::int32_t seed, std::int32_t iteration, GoalReasonTypes goalReason,
                                           std::int32_t goalFrame) {
    // The ServeFinal fields and Statistics are left alone here, so a reused object must be reset
    // before Init.
    ActionType = ActionsType::NewServe;
    FrameNumber = frameNumber;
    BeforeNewServeJudgeState = judgeState;
    BeforeNewServeCharactersState = charactersState;
    Seed = seed;
    RandomGeneratorItteration = iteration;
    GoalReason = goalReason;
    GoalFrame = goalFrame;
    return *this;
}

PlayerCourtSides JudgeTennisAction::PointWinner() const {
    const Score &before = BeforeNewServeJudgeState.Score, &after = ServeFinalScore;
    // Growth alone counts. From 2:1 to 2:2 the first test fails and the second finds 2 > 1, so the
    // top player won; from 3:1 to 0:0 neither grew, which gives None.
    if (after.BottomPlayerScore() > before.BottomPlayerScore()) return PlayerCourtSides::BottomPlayer;
    return after.TopPlayerScore() > before.TopPlayerScore() ? PlayerCourtSides::TopPlayer : PlayerCourtSides::None;
}

void JudgeTennisAction::ShiftFrameNumber(std::int32_t shift) {
    BaseGameplayAction::ShiftFrameNumber(shift);

    // A 0 stands for a point that has not ended, wherever the recording begins.
    for (std::int32_t* goalFrame : {&GoalFrame, &ServeFinalGoalFrame}) {
        // With a shift of 100, a goal in step 250 moves to 150, while a 0 stays 0.
        if (*goalFrame != 0) *goalFrame -= shift;
    }
}

void JudgeTennisAction::Serialize(RecordBinaryWriter& writer) const {
    BaseGameplayAction::Serialize(writer);
    Write(writer, BeforeNewServeJudgeState, BeforeNewServeCharactersState, Seed, RandomGeneratorItteration, GoalReason,
          GoalFrame, ServeFinalGoalFrame, ServeFinalScore, IsActionShiftedForLastBallAnimationReplay);
}

void JudgeTennisAction::Deserialize(RecordBinaryReader& reader) {
    BaseGameplayAction::Deserialize(reader);
    Read(reader, BeforeNewServeJudgeState, BeforeNewServeCharactersState, Seed, RandomGeneratorItteration, GoalReason,
         GoalFrame, ServeFinalGoalFrame, ServeFinalScore, IsActionShiftedForLastBallAnimationReplay);
}
