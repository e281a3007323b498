/*
 * Turns a move order into an animated motion, plays it part by part at the fixed step and reports
 * how early or late it ended. Planning classifies the move from the character's position and the
 * motion still running, then lets MotionBuilder choose the parts, or takes over the motion already
 * tried for a planned return. Playing advances the clocks, switches parts on distance, animation
 * end or duration, and passes the changes to AnimatedMovementSystem. Planning reads the former
 * motion, angle and cycle state, so they may be replaced only once the new motion is built.
 */
#include "match/character/motion/MotionCycleController.h"

#include "competition/league/LeagueController.h"
#include "core/session/Grid.h"
#include "core/types/GameplayExtentions.h"
#include "engine/math/Math.h"
#include "engine/scene/Clock.h"
#include "engine/scene/SceneObject.h"
#include "match/character/adjustment/AdjustmentParametrs.h"
#include "match/character/adjustment/AutoAdjustmentUtils.h"
#include "match/character/adjustment/CharacterAutoAjustment.h"
#include "match/character/animation/AnimationCustomTables.h"
#include "match/character/animation/AnimationExtentions.h"
#include "match/character/animation/AnimationUtils.h"
#include "match/character/model/Character.h"
#include "match/character/model/CharacterBody.h"
#include "match/character/motion/AnimatedMovementSystem.h"
#include "match/character/motion/MotionBuilder.h"
#include "match/physics/Ball.h"
#include "match/physics/BallMotion.h"
#include "match/referee/Judge.h"
#include "match/referee/statistics/MatchStatisticsData.h"
#include "match/referee/strike/CharacterGameBehaviour.h"
#include "recording/recorder/GameRecorder.h"

namespace {

using enum MovementState;

/// After these the body may face anywhere.
bool IsRotatingState(MovementState state) {
    // Both tests are ranges over the enumerator order of MovementState, so a state inserted or
    // moved there changes what counts as rotating.
    return (state >= Relaxed_1 && state <= Relaxed_4) || (state >= FreeTurnInMotion && state <= WinMatchHandWaving);
}

/// Whoever ends a league on its podium takes leave of the spectators.
bool IsLastOfLeagueOnPodium(const Judge& judge) {
    constexpr std::int32_t podium = 3;
    const auto& match = judge.CurrentOrPreviousMatch();
    if (!match || match->Type != MatchTypes::League) return false;
    if (!Grid::LGU || !Grid::LGU->IsNextFixtureIsLastInLeague()) return false;

    const auto player = LeagueController::GetLeaguePlayerMe(Grid::LGU->League.get());
    return player && player->Position <= podium;
}

bool IsFreeTurn(MovementState state) {
    return state == FreeTurnInMotion || state == FreeRelaxedTurn;
}

bool ComesToRestByItself(MovementState state) {
    // EndCurrentMotionExecution asks for no stop animation after these states.
    return IsFreeTurn(state) || state == WalkBackwards || state == StopFromSprint || state == Disapointment;
}

bool IsOneShotOver(const AnimatedMotionPart& part, const AnimatorLayerInfo& layer) {
    // TransitionStartTime is measured from the start of a constant-direction part, but from the
    // end of the animation for the others. With 0.2, the first is over 0.2 s after it began, the
    // second when 0.2 s or less remain and the layer is not in a transition.
    if (part.IsConstantDirection) return part.Duration >= part.TransitionStartTime;
    return !layer.IsInTransition &&
           AnimationExtentions::GetAnimationStateTimeToEnd(layer.AnimatorStateInfo_Current) <= part.TransitionStartTime;
}

/// The time is up and the ball is near. A run that is later still would let a fast ball pass before the swing is round,
/// so it then gives up a longer rest of its way.
bool MustSwingFromHere(const AnimatedMotion& motion) {
    constexpr float GreatestLateness = 0.04f;
    constexpr float FastBall = 11;  // m/s; a slower one would not come the rest of the way
    constexpr float Radius = MotionCycleController::FAILSAVE_SHOT_RADIUS;

    const MotionParametrs& parametrs = motion.MotionParametrs;
    // Lateness matters only for a response, and only once its move time has run out; before that
    // the run goes on however near the target is.
    if (motion.Duration < parametrs.MoveTime || parametrs.CycleState != CycleStates::Response) return false;

    // A stop or a hard change before the run was planned on top of the move time, and makes nobody late.
    const float lateness = motion.Duration - motion.MoveTimeWithOneShotAnimations();
    const Ball* ball = Grid::BM->BallComponent();
    const bool isUrgent = lateness > GreatestLateness && ball && std::abs(ball->GeometricInfo.velocity.z) > FastBall;
    // A run 0.05 s late against a ball with a z speed of 12 may stop within twice the radius; at
    // 0.03 s late, or with no ball, the plain radius holds.
    return motion.DistanceToTarget <= (isUrgent ? 2 * Radius : Radius);
}

/// The seconds by which a run began before its plan expected it, because the character's own swing was over sooner.
float HeadStartOf(const AnimatedMotion& motion) {
    constexpr float Negligible = 0.05f;

    const Ball* ball = Grid::BM->BallComponent();
    // The flight time less the run's duration is the moment in the flight at which the run began.
    // With a StartDelay of 0.4, a ball 1.0 s in flight and a run of 0.7 s, it began at 0.3, which
    // is a head start of 0.1.
    const float headStart = ball ? motion.Plan()->StartDelay - (ball->InFlightTime - motion.Duration) : 0;
    return headStart > Negligible ? headStart : 0;
}

/// An arrival this little before its time counts as on time, unless the swing would be over before the ball is there.
bool IsAsGoodAsOnTime(const AnimatedMotion& motion, float timeError) {
    constexpr float NegligibleEarliness = 0.05f;
    constexpr float ShortestHit = 0.07f;  // the seconds for which a racket can strike

    const Ball* ball = Grid::BM->BallComponent();
    // At an error of -0.03, with the hit due in 0.3 s and a shot of 0.25 s, the 0.05 s left over
    // is below 0.07, so the arrival counts as on time. With the hit due in 0.4 s, 0.15 s would be
    // left and the error stands.
    return ball && -NegligibleEarliness < timeError && timeError < 0 &&
           ball->TimeToReturnHit - motion.Plan()->AdjustmentPoint->ShotDuration() < ShortestHit;
}

}  // namespace

void MotionCycleController::OnCreate() {
    _character = Object().Get<Character>();
}

void MotionCycleController::SetCurrentMovementState(MovementState state) {
    // CorrectDirectionsForAnimationsWithRotationRootmotion chooses by the pair of previous and
    // current state, so this must run before it at every change of part.
    PreviousMovementState = std::exchange(_currentMovementState, state);
}

// Planning

std::shared_ptr<AnimatedMotion> MotionCycleController::CreateAndExecuteMotion(MoveParams& order) {
    // Needed even when a planned motion replaces the result: it adjusts the order's move time and
    // HaveTimeForMotion, and its parts tell whether a disappointment is to be played instead.
    AnimatedMotion motion = CreateMotion(order);

    // The return was judged reachable by the motion that was tried for it, so that is the one to play.
    if (const auto& plan = order.AdjustmentParametrs) {
        const AutoAdjustment::AdjustmentPoint& point = *plan->AdjustmentPoint;
        if (point.AnimatedMotion && !point.IsFailsaveShotPoint && !motion.ContainsMovementState(Disapointment) &&
            order.HaveTimeForMotion) {
            // A copy is played, and it is then tied to the plan of this order.
            motion = *point.AnimatedMotion;
            motion.Categories().AdjustmentParametrs = plan;
        }
    }

    // The former motion is dropped here without passing through EndCurrentMotionExecution. The new
    // one must be in place before ExecuteMotion, which dereferences _currentMotion and takes the
    // target from it.
    _currentMotion = std::make_shared<AnimatedMotion>(std::move(motion));
    ExecuteMotion(order);
    return _currentMotion;
}

AnimatedMotion MotionCycleController::CreateMotion(MoveParams& order) const {
    AnimatedMotion motion(GetMotionParametrs(order));
    if (order.Type == CycleStates::PreServe) {
        // The parts have to be there before Build, which expects an after-point motion to bring
        // its own.
        AfterPointMotion::AddAfterpointMotionParts(motion, AfterPointSituation(), *Grid::GameplayRandomGenerator);
    }
    MotionBuilder::Build(motion, {.Position = RootPosition(),
                                  .DistanceToNet = AutoAdjustmentUtils::CalcDistanceToNet(RootPosition()),
                                  .StartAccelerationSpeed = _startAccelerationSpeed,
                                  .UseSprintCurve = UseSprintCurve});
    return motion;
}

MotionParametrs MotionCycleController::GetMotionParametrs(MoveParams& order) const {
    // Goes first because it may itself take the time of a stop off the order; the hard change
    // below then comes off what is left.
    MotionCategories categories = CategoriseFromMovementGeometry(order);

    // A return has had this time taken off by its planner.
    if (categories.DirectionChange != DirectionChange::None && !categories.IsBeforeServe() &&
        !order.IsAutoadjustment()) {
        order.SetMoveTime(order.MoveTime - AnimationCustomTables::CHANGE_HARD_ANIMATION_DURATION);
        const float timeAtFullSpeed = glm::distance(RootPosition(), order.TargetPos) / _character->RunningSpeed();
        // With 6 m to go at a running speed of 6, full speed takes 1 s, so 0.9 s left after the
        // deduction is too little. The flag is only ever lowered here; enough time does not raise
        // it again.
        if (order.MoveTime <= timeAtFullSpeed) order.HaveTimeForMotion = false;
    }
    // Overrides the check above: a walk between points is not bound to a ball.
    if (order.Type == CycleStates::PreServe) order.HaveTimeForMotion = true;

    // Takes the order after its move time and flag have been settled, so further changes to the
    // order belong above this line.
    MotionParametrs parametrs(std::move(categories), order, _character->CourtSide());
    parametrs.MotionStartFrameID = Grid::GMR->CurrentFrameNumber();
    return parametrs;
}

MotionCategories MotionCycleController::CategoriseFromMovementGeometry(MoveParams& order) const {
    const PlayerCourtSides side = _character->CourtSide();
    const glm::vec3 target = order.TargetPos;
    glm::vec3 start = RootPosition();

    // AngleToTargetPos still holds the direction of the running sprint, since ExecuteMotion has
    // not yet renewed it. A sprint at 0.25 ordered towards 0.75 differs by half a turn and has to
    // stop first; one ordered towards 0.35 bends without a stop.
    const bool mustStopFirst =
        _currentMovementState == Sprint && order.Type == CycleStates::Response && order.HaveTimeForMotion &&
        CharacterAutoAjustment::UseStopFromSprintAnimation &&
        AnimationUtils::CaclDirectionDifference(AngleToTargetPos, CalculateAngleToTargetPos(start, target)) > 0.3f;
    if (mustStopFirst) {
        // The stop carries the character on in the old direction, so distance, direction and
        // direction change below are measured from where it ends, and the run gets the time that
        // remains.
        start += AnimationCustomTables::GetStopFromSprintRootmotionInDirection(AngleToTargetPos, side);
        order.SetMoveTime(order.MoveTime - AnimationCustomTables::STOP_FROM_SPRINT_ANIMATION_DURATION);
    }

    // The previous speed, direction and cycle state come from the motion that is about to be
    // replaced; without one the speed is 0. The comparison with IsBottom mirrors left and right
    // for the player at the top, who faces the other way.
    MotionCategories categories{.DistanceToCover = glm::distance(start, target),
                                .DirectionChange = GetDirectionChange(target, start),
                                .PreviousMovementState = _currentMovementState,
                                .AdjustmentParametrs = order.AdjustmentParametrs,
                                .TargetDirection = CalculateAngleToTargetPos(start, target),
                                .PreviousDirection = AngleToTargetPos,
                                .PreviousSpeed = _currentMotion ? _currentMotion->ExecutedMotionPart().DesiredSpeed : 0,
                                .IsInterruptPreviousMotion = CurrentCycleState == CycleStates::Response ||
                                                             CurrentCycleState == CycleStates::Recover,
                                .CharacterGamestate = _character->GameBehaviour()->GameState(),
                                .MatchType = Grid::JDG->CurrentAndLastMatchType(),
                                .IsFastMotion = order.IsFastMotion,
                                .IsContinuesMotion = order.IsContinuesMotion,
                                .IsMotionToRight = (target.x > start.x) == IsBottom(side),
                                .StartPos = start,
                                .IsResponceStopFromSprintMotion = mustStopFirst};
    if (const auto& plan = order.AdjustmentParametrs) {
        // The planner's choice outranks the direction change found from the geometry, so that the
        // parts match the return it worked out.
        categories.DirectionChange = plan->AdjustmentPoint->DirectionChageType;
        categories.CanPlayDisapointmentInMotion = plan->AdjustmentPoint->CanPlayDisapointmentWithMotion;
        categories.IsDeepLobDisapointment = plan->IsDeepLobDisapointmentAdjustment;
    }
    // Comes last because it reads the distance and direction set above, and divides by the move
    // time already shortened by a stop.
    categories.Categorise(order.MoveTime);
    return categories;
}

AfterPointMotion::Situation MotionCycleController::AfterPointSituation() const {
    const Judge& judge = *Grid::JDG;
    const PlayerCourtSides side = _character->CourtSide();
    const GoalReasonTypes reason = judge.MatchStatistics()->LastGoalReason;
    const ServeStatisticsData* rally = judge.MatchStatistics()->CurrentServeStatistics();
    const Score& score = judge.Score();
    // The other character may have no motion at this moment, in which case its relaxed state is
    // passed as None. A missing rally likewise gives a hit count of 0.
    const auto& otherMotion = judge.GetCharacter(Invert(side))->AnimatedMovementSystem->CurrentMotion();

    return {.BodyOrientation = CalculateCharacteNetDirection(),
            .DirectionToNet = DirectionToNetLine(),
            .DistanceToNet = AutoAdjustmentUtils::CalcDistanceToNet(RootPosition()),
            .IsMale = _character->Body()->Gender() == Data::Gender::Male,
            .StaminaPercents = _character->GameBehaviour()->StaminaController().StaminaPercents(),
            .PointWinner = judge.MatchStatistics()->LastGoalSide,
            .WasPointAnError = reason == GoalReasonTypes::BounceOutOfCourt || reason == GoalReasonTypes::NetShot ||
                               reason == GoalReasonTypes::BounceOutOfServeArea ||
                               reason == GoalReasonTypes::BounceOnOwnCourtSide,
            .WasNetShot = reason == GoalReasonTypes::NetShot,
            .BallHitCount = rally ? rally->ServeBallHitCount : 0,
            .IsMatchOver = judge.CheckScoreForMatchEnd(),
            .IsMatchEndTransition = judge.IsMatchEndTransition(),
            .IsLeagueFarewell = IsLastOfLeagueOnPodium(judge),
            .OtherSidePoints = IsBottom(side) ? score.TopPlayerScore() : score.BottomPlayerScore(),
            .TotalPoints = score.TotalScore(),
            .OtherSideRelaxedState = otherMotion ? otherMotion->GetRelaxedState() : None,
            .CustomEmotion = UseCustomAfteropintAnimation ? std::optional(CustomAfterpointAnimation) : std::nullopt};
}

DirectionChange MotionCycleController::GetDirectionChange(glm::vec3 target, glm::vec3 start) const {
    // A character that has hardly moved yet can turn without a hard change, so the former
    // direction counts only beyond the threshold.
    if (!_currentMotion || _currentMotion->DistancePass() <= CHANGE_DIRECTION_HARD_DISTANCE_TRESHOLD) {
        return DirectionChange::None;
    }
    const float direction = CalculateAngleToTargetPos(start, target);
    // Both directions must lie strictly inside opposite side quarters: 0.75 to 0.25 is
    // FastToRight, while 0.75 to 0.4 is no hard change, as 0.4 lies outside the right quarter.
    if (IsDirectionToLeft(AngleToTargetPos) && IsDirectionToRight(direction)) return DirectionChange::FastToRight;
    if (IsDirectionToRight(AngleToTargetPos) && IsDirectionToLeft(direction)) return DirectionChange::FastToLeft;
    return DirectionChange::None;
}

float MotionCycleController::TurnSprintDistanceInDirection(glm::vec3 target) const {
    return TurnIntoSprint(RootPosition(), target, _character->CourtSide()).Distance;
}

float MotionCycleController::TurnSprintDurationInDirection(glm::vec3 target) const {
    return TurnIntoSprint(RootPosition(), target, _character->CourtSide()).Duration;
}

float MotionCycleController::CalculateAngleToTargetPos(glm::vec3 start, glm::vec3 target) const {
    return AnimationUtils::CalculateAngleToTargetPos(start, target, _character->CourtSide());
}

float MotionCycleController::CalculateCharacteNetDirection() const {
    return AnimationUtils::CalcDirectionToNet(engine::EulerAngles(_character->RootTransform().Rotation()),
                                              _character->CourtSide());
}

glm::vec3 MotionCycleController::RootPosition() const {
    return _character->RootTransform().Position();
}

float MotionCycleController::DirectionToNetLine() const {
    // Keeping the character's own x gives the direction straight at the net line, not at the
    // middle of the court.
    const glm::vec3 centre = AutoAdjustmentUtils::CourtCenter();
    return CalculateAngleToTargetPos({RootPosition().x, centre.y, centre.z});
}

// Playing

void MotionCycleController::ExecuteMotion(const MoveParams& order) {
    _targetPos = order.TargetPos;
    CurrentCycleState = order.Type;
    // Renews the angle for the new target, and has to precede the direction correction, which
    // starts from AngleToTargetPos.
    CalculateMovementDistanceAndAngle();

    AnimatedMotion& motion = *_currentMotion;
    SetCurrentMovementState(motion.ExecutedMotionPart().MovementState);
    const float direction = CorrectDirectionsForAnimationsWithRotationRootmotion(motion);
    AnimatedMovementSystem->OnStartMotionExecution(direction);
    AnimatedMovementSystem->OnMovementStateChange(motion.ExecutedMotionPart(), PreviousMovementState, direction);
}

void MotionCycleController::FixedUpdateCallback() {
    // The distance is renewed before the motion is judged, because IsEndMotion compares this value
    // with the arrival threshold.
    if (IsOnTheWay()) CalculateMovementDistanceAndAngle();
    if (!_currentMotion) return;

    EvaluateMotion(*_currentMotion, AnimatedMovementSystem->AnimatorLayerInfo());
    if (IsEndMotion(*_currentMotion)) EndCurrentMotionExecution(/*isCanceled*/ false);
}

void MotionCycleController::CalculateMovementDistanceAndAngle() {
    if (_currentMotion) _targetPos = _currentMotion->MotionParametrs.TargetPos;

    const glm::vec3 position = RootPosition();
    _distance = glm::distance(position, _targetPos);
    AngleToTargetPos = CalculateAngleToTargetPos(position, _targetPos);
}

void MotionCycleController::EvaluateMotion(AnimatedMotion& motion, const AnimatorLayerInfo& layer) {
    constexpr float step = engine::Clock::Step;
    AnimatedMotionPart& part = motion.ExecutedMotionPart();
    // Must precede the copy of DistanceToTarget below, so that the triggers of this step see the
    // present position and not that of the step before.
    motion.UpdateMotion(RootPosition(), step);
    part.Duration += step;
    motion.Duration += step;
    motion.DistanceToTarget = motion.DynamicMotionParametrs.DistanceToTarget;

    const AnimatedMotionPart* next = motion.NextMotionPart();
    // A next part that waits for a distance takes precedence: until it is reached, neither the end
    // of a one-shot animation nor the target duration switches the part, and MustSwingFromHere is
    // not asked.
    if (next && next->TriggerType == TriggerTypes::DistanceToTarget) {
        if (!part.IsExecuted && motion.DistanceToTarget <= next->TriggerDistance) SwitchToNextMovementState(motion);
    } else if (part.IsOneShot) {
        if (IsOneShotOver(part, layer)) SwitchToNextMovementState(motion);
    } else if (!part.IsExecuted && part.Duration >= part.TargetDuration) {
        // On the last part this may only mark it as executed. From the next step on the condition
        // fails for that part, and control reaches MustSwingFromHere, which can end a run that is
        // out of time.
        SwitchToNextMovementState(motion);
    } else if (MustSwingFromHere(motion)) {
        motion.IsMotionExecuted = true;
    }
}

void MotionCycleController::SwitchToNextMovementState(AnimatedMotion& motion) {
    AnimatedMotionPart& finished = motion.ExecutedMotionPart();
    finished.IsExecuted = true;
    if (!motion.NextMotionPart()) {
        // A last part that is neither one-shot nor of fixed duration keeps playing past its time,
        // until the character arrives or must swing from where it is.
        if (finished.IsOneShot || finished.IsFixedDuration) motion.IsMotionExecuted = true;
        return;
    }

    ++motion.ExecutedPartIndex;
    AnimatedMotionPart& part = motion.ExecutedMotionPart();
    SetCurrentMovementState(part.MovementState);
    const float direction = CorrectDirectionsForAnimationsWithRotationRootmotion(motion);
    if (PreviousMovementState == TurnSprint_NoJump && part.MovementState == Sprint) {
        // Leads the sprint from the direction the turn left the character in to the target
        // direction, instead of jumping there. The blender has to be set before the part is handed
        // to OnMovementStateChange.
        part.AngleBlender.emplace().Init(AnimatedMovementSystem->MotionDirection, motion.Categories().TargetDirection,
                                         0.1f, engine::Clock::Step);
    }
    AnimatedMovementSystem->OnMovementStateChange(part, PreviousMovementState, direction);
}

float MotionCycleController::CorrectDirectionsForAnimationsWithRotationRootmotion(AnimatedMotion& motion) const {
    // Besides returning the direction to play, this can rewrite the motion's TargetDirection and
    // starting body orientation, so later parts build on the corrected values.
    MotionParametrs& parametrs = motion.MotionParametrs;
    float& targetDirection = motion.Categories().TargetDirection;
    float direction = AngleToTargetPos;

    if (IsRotatingState(PreviousMovementState)) {
        // After a rotating state the orientation stored at planning time no longer holds, so it is
        // read again from the body.
        parametrs.MotionStartBodyOrientation = CalculateCharacteNetDirection();
        // The last turn of a walk back is to the net, also when a gesture and not a walk comes before it.
        const bool turnsToNet =
            _currentMovementState == FreeRelaxedTurn && !motion.NextMotionPart() && !Grid::JDG->IsMatchEndTransition();
        direction = targetDirection =
            turnsToNet ? DirectionToNetLine() : CalculateAngleToTargetPos(parametrs.TargetPos);
        // After the other rotating states the direction is corrected for the new body orientation.
        // After FreeTurnInMotion it stays uncorrected and goes on to the check below, where a
        // following free turn is aimed at the net line.
        if (PreviousMovementState != FreeTurnInMotion) return parametrs.CorrectedDirection(direction);
    }

    const bool hasWalked = PreviousMovementState == Walk || PreviousMovementState == FreeTurnInMotion;
    if (hasWalked && IsFreeTurn(_currentMovementState)) direction = targetDirection = DirectionToNetLine();
    return direction;
}

bool MotionCycleController::IsEndMotion(const AnimatedMotion& motion) const {
    if (motion.IsMotionExecuted) return true;
    // Arrival ends a motion only if its parameters ask for it. A free turn is exempt, since it may
    // begin with the target already reached and would be cut off at once.
    return _distance < DISTANCE_TO_POISTION_TO_COMPLETE_MOTION && IsOnTheWay() &&
           motion.MotionParametrs.IsStopMotionAtTargetPosition &&
           !IsFreeTurn(motion.ExecutedMotionPart().MovementState);
}

void MotionCycleController::EndCurrentMotionExecution(bool isCanceled) {
    // Needs a current motion, as the result is dereferenced at once. _currentMotion is empty
    // before OnMotionEnd is called, so a motion started from within that call would not be wiped
    // afterwards.
    _previusMotion = std::exchange(_currentMotion, nullptr);
    const AnimatedMotion& motion = *_previusMotion;

    // Positive means late, negative early. A run of 1.5 s planned for 1.4 s gives 0.1; a return
    // with a TimeBuffer of 0.05 and no head start is then 0.05 s late.
    float timeError = motion.Duration - motion.MoveTimeWithOneShotAnimations();
    if (motion.MotionParametrs.IsAutoAdjustmentMotion) {
        timeError -= motion.Plan()->AdjustmentPoint->TimeBuffer + HeadStartOf(motion);
        if (IsAsGoodAsOnTime(motion, timeError)) timeError = 0;
    }
    // A disappointment played on the move is reported as canceled even when it ran to its end,
    // which also rules out the stop animation.
    isCanceled |= motion.MotionParametrs.IsDisapointmentMotionWithMovement;

    AnimatedMovementSystem->OnMotionEnd({.MotionTimeError = timeError,
                                         .UseStopAnimation = !isCanceled && !ComesToRestByItself(_currentMovementState),
                                         .IsMotionCanceled = isCanceled,
                                         .PreviousMotion = _previusMotion});
}
