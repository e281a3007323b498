/*
 * Judges each strike of the player by how the shot was commanded. BaseSwipeShotObjective receives
 * the strike and hands its shot point to the condition of the derived objective, which only
 * answers yes or no. PerfectSwipeShotObjective also listens for missed balls, as they never arrive
 * as a strike.
 */
#include "match/referee/objectives/SwipeObjectives.h"

#include "core/types/GameplayExtentions.h"
#include "match/input/ShotPoint.h"
#include "match/input/gamepad/JoystickInputController.h"
#include "match/physics/Ball.h"
#include "match/referee/strike/CharacterGameBehaviour.h"

namespace MatchObjectives {

namespace {

/// A stick makes no swipes: it aims, and buttons say what kind of shot it is.
bool IsMadeLikeSwipe(const ShotPoint& shot) {
    // True for a swipe with no stick in hand, or for a shot without a swipe while a stick is;
    // false when both or neither hold.
    return shot.IsSwipeShot() != JoystickInputController::IsStickInHand();
}

}  // namespace

void BaseSwipeShotObjective::OnPlayerHit(const HitBallEventArgs& hit) {
    // A strike without a shot point is a failed try; the condition is then not asked.
    CountTry(hit.ShotPoint && IsShoMeetObjectiveConditions(*hit.ShotPoint));
}

SwipeShotObjective::SwipeShotObjective(std::int32_t times)
    : BaseSwipeShotObjective(times, "objective.swipeshots.description.format") {}

bool SwipeShotObjective::IsShoMeetObjectiveConditions(const ShotPoint& shot) const {
    return shot.IsSwipeShot();
}

SliceSwipeShotObjective::SliceSwipeShotObjective(std::int32_t times)
    : BaseSwipeShotObjective(times, "objective.swipesliceshots.description.format") {}

bool SliceSwipeShotObjective::IsShoMeetObjectiveConditions(const ShotPoint& shot) const {
    return shot.CommanderInputShotType == ShotTypes::Slice && IsMadeLikeSwipe(shot);
}

LobSwipeShotObjective::LobSwipeShotObjective(std::int32_t times, bool isNeedSwipe)
    : BaseSwipeShotObjective(times, "objective.swipelobshots.description.format"), IsNeedSwipe(isNeedSwipe) {}

bool LobSwipeShotObjective::IsShoMeetObjectiveConditions(const ShotPoint& shot) const {
    const bool isMadeAsAsked = IsNeedSwipe ? IsMadeLikeSwipe(shot) : !shot.IsSwipeShot();
    return IsTestObjectiveVariant() || (shot.ShotType == ShotTypes::Lob && isMadeAsAsked);
}

PerfectSwipeShotObjective::PerfectSwipeShotObjective(std::int32_t times)
    : BaseSwipeShotObjective(times, "objective.swipeperfecttimingshots.description.format") {}

bool PerfectSwipeShotObjective::IsShoMeetObjectiveConditions(const ShotPoint& shot) const {
    // The test variant waives the timing, but not the swipe.
    return shot.IsSwipeShot() && (shot.IsPerfectSwipe() || IsTestObjectiveVariant());
}

void PerfectSwipeShotObjective::OnStart() {
    WhileActive += CharacterGameBehaviour::BallMissed.Connect(this, &PerfectSwipeShotObjective::OnBallMissed);
}

void PerfectSwipeShotObjective::OnBallMissed(const Ball& ball) {
    // Only a ball struck from the top side is the player's to miss; one without hit info is
    // ignored.
    if (ball.HitInfo && IsTop(ball.HitInfo->ShotFromCourtSide)) OnTryFailed();
}

}  // namespace MatchObjectives
