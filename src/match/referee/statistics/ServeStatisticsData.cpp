#include "match/referee/statistics/ServeStatisticsData.h"

#include "core/session/Grid.h"
#include "core/types/GameplayExtentions.h"
#include "match/character/model/Character.h"
#include "match/character/motion/AnimatedMovementSystem.h"
#include "match/referee/Judge.h"
#include "match/referee/statistics/MatchHighlightController.h"
#include "match/referee/statistics/MatchStatisticsData.h"
#include "match/referee/strike/ShotEventArgs.h"
#include "recording/recorder/GameRecorder.h"

bool ServeStatisticsData::IsWinner() const {
    return MatchStatisticsData::IsWinner(GoalReason);
}

std::int32_t ServeStatisticsData::CalcServeScore() const {
    return Grid::JDG->MatchHighlightController().CalculateServeScore(*this);
}

void ServeStatisticsData::OnHitBall(const HitBallEventArgs& hit) {
    const HitInfo& strike = hit.HitInfo;
    const Character& striker = *strike.Character;
    const Character& receiver = *Grid::JDG->GetCharacter(Invert(strike.ShotFromCourtSide));

    BallHitStatistics.push_back({
        .FrameNumber = Grid::GMR->CurrentFrameNumber(),
        .ShotFromCourtSide = strike.ShotFromCourtSide,
        .ShotType = strike.ShotType,
        .Timing = strike.ShotTiming,
        .IsPowerShot = strike.IsPowerShot,
        .BallTargetPos = strike.TargetPos,
        .HittingCharacterPos = striker.RootTransform().Position(),
        .RecivingCharacterPos_RecoveryEnd = receiver.RootTransform().Position(),
        .RecivingCharacterPos_RecoveryStart =
            BallHitStatistics.empty() ? glm::vec3(0) : BallHitStatistics.back().HittingCharacterPos,
        .ShotAnimation = striker.AnimatedMovementSystem->CurrentMovementState(),
        .HitNumber = ++ServeBallHitCount,
        .MissProbability = strike.MissProbability,
        .IsMissingRecovery = hit.IsMissingRecovery,
    });
}

void ServeStatisticsData::OnGoal(PlayerCourtSides scoreOfSide, GoalReasonTypes reason, bool isAce) {
    GoalOfSide = scoreOfSide;
    GoalReason = reason;
    if (!BallHitStatistics.empty()) BallHitStatistics.back().IsMatchWinnerHit = IsWinner();
    HighlightRaiting = CalcServeScore();  // before the mark below, so without the penalty

    IsGoalHappend = true;
    IsAce = isAce;
    IsServeReturnWinner = ServeBallHitCount == 2 && IsWinner();
}
