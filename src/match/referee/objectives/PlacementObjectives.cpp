/*
 * Decides for several lesson tasks which tries count. The base class delivers strikes by side, and
 * each objective tests the strike, its target or the player's position, then counts the try or
 * reports it as failed. Recovery also listens to goals, since a rally can end without another
 * strike.
 */
#include "match/referee/objectives/PlacementObjectives.h"

#include "core/session/Grid.h"
#include "core/types/GameplayExtentions.h"
#include "engine/input/Input.h"
#include "match/character/model/Character.h"
#include "match/physics/Ball.h"
#include "match/physics/BallMotion.h"
#include "match/physics/court/Area.h"
#include "match/physics/court/CourtAreas.h"
#include "match/referee/Judge.h"
#include "match/referee/strike/ShotEventArgs.h"
#include "presentation/club/EnviromentController.h"

namespace MatchObjectives {

PerformServeObjective::PerformServeObjective(std::int32_t times)
    : MatchObjective(times, "objective.serve.description.format") {}

void PerformServeObjective::OnPlayerHit(const HitBallEventArgs& hit) {
    const Ball* ball = Grid::BM->BallComponent();
    // The ball's flight is judged at the strike, before it lands. A bad serve is passed over in
    // silence: it raises no failed try.
    if (hit.IsServeHit && ball && !ball->IsBallFlyingOutOrHittingNet()) IncValue();
}

// The input device is asked once, at construction; the description is constant and does not follow
// a later change of device.
SetShotPointObjective::SetShotPointObjective(std::int32_t times)
    : MatchObjective(times, engine::Input::IsGamepadActive() ? "objective.setshotpoint.description.gamepad.format"
                                                             : "objective.setshotpoint.description.format") {}

ShotToTargetAreaObjective::ShotToTargetAreaObjective(std::int32_t times, Area& targetArea)
    : MatchObjective(times, "objective.shottotargetarea.description.format"), TargetArea(&targetArea) {}

void ShotToTargetAreaObjective::OnPlayerHit(const HitBallEventArgs& hit) {
    // What counts is the place aimed at, not where the ball comes down.
    CountTry(IsTestObjectiveVariant() || TargetArea->IsContainsInAreaBox(hit.TargetPos, /*margin*/ 0));
}

SetRecoveryPointObjective::SetRecoveryPointObjective(std::int32_t times)
    : MatchObjective(times, "objective.setrecoverypoint.description.format") {}

void SetRecoveryPointObjective::OnStart() {
    WhileActive += Judge::Goal_E.Connect(this, &SetRecoveryPointObjective::OnGoal);
}

void SetRecoveryPointObjective::OnOpponentHit(const HitBallEventArgs& hit) {
    // A serve is left out, because the player has made no stroke yet from which to recover.
    if (!hit.IsServeHit) CheckPosition();
}

void SetRecoveryPointObjective::OnGoal(const GoalEventArgs& goal) {
    // After a winning shot no opponent's strike follows, so the goal gives the occasion for the
    // check. If the opponent struck last, that strike was either checked already or a serve.
    if (IsBottom(goal.GoalOfPlayer) && IsBottom(Grid::JDG->LastShotFromSide())) CheckPosition();
}

void SetRecoveryPointObjective::CheckPosition() {
    CountTry(IsTestObjectiveVariant() ||
             Grid::ENV->CourtAreas().ModifiableArea->Contains(Grid::JDG->BottomPlayer->RootTransform().Position()));
}

}  // namespace MatchObjectives
