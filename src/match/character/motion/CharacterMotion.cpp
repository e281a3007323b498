/*
 * Turns move orders into motions, one pending order at a time. SetMovePoint checks and corrects an
 * order and starts a routine that waits until nothing holds the character back, then hands it to
 * Move, which a subclass such as AnimatedMovementSystem carries out; OnMotionEnd later fires the
 * order's callback. A waiting return blocks orders without a plan through a shared flag, which
 * both the routine and DropPendingOrder must clear. Beside this, the code records whether and how
 * late the character began to recover after his own hit.
 */
#include "match/character/motion/CharacterMotion.h"

#include "core/runtime/IBugReportService.h"
#include "core/session/Grid.h"
#include "core/types/GameplayExtentions.h"
#include "core/util/Vector3Utils.h"
#include "engine/animation/Animator.h"
#include "engine/animation/ShownPose.h"
#include "engine/base/Format.h"
#include "engine/math/Math.h"
#include "engine/scene/Clock.h"
#include "match/character/adjustment/AdjustmentParametrs.h"
#include "match/character/adjustment/AutoAdjustmentUtils.h"
#include "match/character/animation/AnimatorControllers.h"
#include "match/character/model/Character.h"
#include "match/character/model/CharacterBody.h"
#include "match/physics/Ball.h"
#include "match/physics/BallMotion.h"
#include "match/physics/court/Area.h"
#include "match/physics/court/CourtAreas.h"
#include "match/referee/Judge.h"
#include "match/referee/strike/CharacterGameBehaviour.h"
#include "presentation/club/EnviromentController.h"

namespace {

// How far before the court centre, along z, a corrected target must stop.
constexpr float NetMargin = 0.5f;
// Nearer than this to the centre axis, a character who gave no recovery order is not counted as
// missing one.
constexpr float NearCourtMiddle = 2;
// Seconds between two looks at the holds, so an order may start up to this much after the last
// hold has ended.
constexpr float HoldRetestInterval = 0.1f;

}  // namespace

std::string CharacterMotion::MotionEndParams::ToString() const {
    return engine::Format("Is Shot Motion: {0}\nMotion Time Error: {1}\nUse Stop Animation: {2}", IsShotMotion,
                          MotionTimeError, UseStopAnimation);
}

// Orders

void CharacterMotion::SetMovePoint(MoveOrder order) {
    // An order that carries a plan is a return. While one waits, orders without a plan are
    // ignored, but another return may replace it.
    const bool isReturn = order.AdjustmentParametrs != nullptr;
    if (!IsExecuteMotions || (!isReturn && _isAutoAdjustmentMotionGoingToExecute)) return;

    if (!engine::Approximately(order.Target.y, 0)) {
        Grid::BugReporter->SendAutoReport("Move Position Is Not On Ground", engine::CallStack().Text());
        order.Target.y = 0;
    }
    // A refusal here comes before DropPendingOrder, so an order that already waits stays in force.
    if (!CorrectAndCheckAvaliabilityOfMovePosition(order.Target, order.NeedCorrectMovePoint)) return;

    // Has to come before the return flag is set below, because it clears that flag.
    DropPendingOrder();
    if (isReturn) {
        // A return lifts the hold that an earlier order left for its successor. A hit animation,
        // or an animation that delays the next motion, still keeps it waiting.
        IsDelayingNextMotion = false;
        _isAutoAdjustmentMotionGoingToExecute = true;
    } else {
        _isRecoveryMotionExecuted = true;
    }

    const auto accepted = std::make_shared<MoveParams>(Accept(std::move(order)));
    _delayMoveFixedCoroutine.Restart(DelayMoveFixedCoroutine(accepted), this);
    SetNextMovePoint(accepted.get());
}

MoveParams CharacterMotion::Accept(MoveOrder order) const {
    const Plan& plan = order.AdjustmentParametrs;
    // Stamina is asked about only when the order wants a fast run, because the question itself
    // raises an event.
    const bool isFast = order.IsFastMotion && IsFastMotionPossibleForCharacter();

    bool haveTime = true;
    const float time = GetMotionTime(order.Target, plan, isFast, order.IsContinuesMotion, haveTime);

    CycleStates cycle = order.CycleState;
    // None leaves the choice to the game state. In PrepareReturnShot an order without a plan
    // becomes Recover, where GetMoveType would have answered Response; with a plan it does become
    // Response.
    if (cycle == CycleStates::None) {
        const bool awaitsBall = _character->GameBehaviour()->GameState() == GameStates::PrepareReturnShot;
        cycle = !plan && awaitsBall ? CycleStates::Recover : GetMoveType(/*isNextState*/ true);
    }

    return {.TargetPos = order.Target,
            .TotalTime = time,
            .MoveTime = time,
            .Type = cycle,
            .IsDelayNextMotion = order.IsDelayNextMotion,
            .HaveTimeForMotion = haveTime,
            .AdjustmentParametrs = plan,
            .IsFastMotion = isFast,
            .IsContinuesMotion = order.IsContinuesMotion,
            .MotionEndCallback = std::move(order.MotionEndCallback)};
}

// The pointer is taken by value so that the routine's own frame keeps the order alive across its
// waits.
engine::FixedRoutine CharacterMotion::DelayMoveFixedCoroutine(std::shared_ptr<MoveParams> order) {
    CharacterGameBehaviour& behaviour = *_character->GameBehaviour();
    _queueMoveParams = order;

    while (_isHitAnimation || IsDelayingNextMotion || IsDelayNextMotionDueCurrentAnimation()) {
        co_await FixedWaitForSeconds(HoldRetestInterval);
    }
    // Set only after the wait is over, since an order that asks to delay the next motion would
    // otherwise hold itself back.
    IsDelayingNextMotion = order->IsDelayNextMotion;
    // The character's own hit or a new serve clears this mark, and either may have come while the
    // order waited, so it is set again.
    if (behaviour.GameState() == GameStates::RecoveryMovement) _isRecoveryMotionExecuted = true;
    co_await FixedWaitForFrames(1);

    // The state is read after the extra frame, so a serve or toss that began during the wait still
    // keeps the character from moving off.
    if (behaviour.GameState() == GameStates::Serve || behaviour.IsTossBallForServe) {
        behaviour.CancelServeShotCallback();
    } else {
        Move(*order);
    }

    // Also a dropped order leaves its callback, for the next motion that ends.
    _motionEndCallback = order->MotionEndCallback;
    // Cleared whether the order was moved or dropped; if it stayed set, SetMovePoint would refuse
    // every order without a plan.
    _isAutoAdjustmentMotionGoingToExecute = false;
    _queueMoveParams = nullptr;
}

// A stopped routine never reaches its own clearing of the return flag, so that is done here. The
// hold and the queued order stay as they are; CancelDelayMotion resets those too.
void CharacterMotion::DropPendingOrder() {
    _delayMoveFixedCoroutine.Stop();
    _isAutoAdjustmentMotionGoingToExecute = false;
}

void CharacterMotion::MoveToAfterpointPos(glm::vec3 position, std::function<void()> motionEndCallback) {
    // Without this, a waiting return would make SetMovePoint ignore the order below, which has no
    // plan. If that order is refused for another reason, its callback is never stored and so never
    // called.
    DropPendingOrder();
    SetMovePoint(
        {.Target = position, .CycleState = CycleStates::PreServe, .MotionEndCallback = std::move(motionEndCallback)});
}

// Forgets the end callback without calling it. This base version does not move the root itself but
// passes the position on in the event.
void CharacterMotion::StopAndSetPosition(glm::vec3 position, bool /*isUpdateAnimation*/) {
    DropPendingOrder();
    _motionEndCallback = nullptr;
    _isMotionExecuted = false;
    StopAndSetPosition_E.Raise({position, CourtSide()});
    _character->Body()->ResetClothSimulation(/*fadeIn*/ false);
}

void CharacterMotion::StepUpTo(glm::vec3 position) {
    constexpr float WidestWalkDegrees = 70;  // a walker turns into his way; who has to go back keeps facing the net

    // Must be measured before the stop, which may already put the body at the new position and
    // leave no way to judge.
    const glm::vec3 way = position - RootPosition();
    StopAndSetPosition(position, /*isUpdateAnimation*/ true);
    const bool isAhead = engine::Angle(way, _character->RootTransform().Forward()) < WidestWalkDegrees;
    Animator().Shown().StepUpIn(engine::NameIdOf(isAhead ? "BlendTreeWalk" : "BlendTreeShuffle"));
}

// Goes further than DropPendingOrder: it also releases the hold, so that the next order need not
// wait for it, and lets the character execute shots again.
void CharacterMotion::CancelDelayMotion() {
    DropPendingOrder();
    IsDelayingNextMotion = false;
    _queueMoveParams = nullptr;
    _character->GameBehaviour()->IsExecuteShots = true;
}

// Orders the current target afresh, preferring the point being run to over the next one. Only the
// position is kept; the time and cycle are worked out anew, and a fast run or a plan is not
// carried over.
void CharacterMotion::ApplyCurrentPoints() {
    if (const auto& point = ExecutedMovePoint ? ExecutedMovePoint : NextMovePoint) {
        SetMovePoint({.Target = point->Position});
    }
}

// Shows or clears the two points without ordering any motion. A missing position clears its point.
void CharacterMotion::SetMovePoints(std::optional<glm::vec3> next, std::optional<glm::vec3> executed) {
    for (const bool isExecuted : {false, true}) {
        const std::optional<glm::vec3> position = isExecuted ? executed : next;
        const MoveParams order{.TargetPos = position.value_or(glm::vec3(0)), .Type = CycleStates::Response};
        PublishMovePoint(position ? &order : nullptr, isExecuted);
    }
}

// A null order clears the point, and its event then carries only the side and which point it was.
// In both cases the stored point changes before the event is raised, so listeners find the new
// state.
void CharacterMotion::PublishMovePoint(const MoveParams* order, bool isExecuted) {
    std::optional<MovePoint>& point = isExecuted ? ExecutedMovePoint : NextMovePoint;
    if (!order) {
        point.reset();
        return SetMovePoint_E.Raise({.CourtSide = CourtSide(), .IsExecuted = isExecuted});
    }
    point.emplace(order->TargetPos, order->Type, order->IsFastMotion);
    SetMovePoint_E.Raise({order->TargetPos, CourtSide(), isExecuted, order->IsAutoadjustment(), order->IsFastMotion,
                          order->IsContinuesMotion});
}

// The rules of an order

bool CharacterMotion::CorrectAndCheckAvaliabilityOfMovePosition(glm::vec3& target, bool needCorrectMovePoint) const {
    // The judge may shift the target or refuse it; the net limit is then applied to the target as
    // he left it.
    const bool hasNextShot = _character->GameBehaviour()->NextShotPoint() != nullptr;
    if (!Grid::JDG->CorrectMovePointWithServeAreaIfNeeded(target, CourtSide(), hasNextShot)) return false;

    if (needCorrectMovePoint) target = CorrectMovePoint(target);
    return true;
}

glm::vec3 CharacterMotion::CorrectMovePoint(glm::vec3 target) const {
    const PlayerCourtSides side = CourtSide();
    if (side == PlayerCourtSides::None) return target;

    // The bottom side plays at lower z. With the centre at z 0, its limit is -0.5 and the other
    // side's is 0.5.
    const float limit = AutoAdjustmentUtils::CourtCenter().z + (IsBottom(side) ? -NetMargin : NetMargin);
    if (!(IsBottom(side) ? target.z > limit : target.z < limit)) return target;

    // From beyond the limit the way does not cross it.
    const glm::vec3 position = RootPosition();
    // The share of the way at which the limit is met. With the limit at -0.5, a run from x 0, z
    // -4.5 to x 2, z 3.5 gives 4 / 8 = 0.5 and ends at x 1, z -0.5, so the direction of the run is
    // kept.
    const float share = (limit - position.z) / (target.z - position.z);
    // With the limit at -0.5, a body at z 1 and a target at z 3 give -0.75, and the reverse gives
    // 1.75. Equal z gives an infinite share, which is also caught. The target then keeps its x and
    // is only pulled back to the limit.
    if (!(share >= 0 && share <= 1)) return {target.x, target.y, limit};
    return engine::WithY(position + (target - position) * share, target.y);
}

// Moves a point out of the net zone on the character's own side, then further from the net by the
// additional shift. A point outside the zone comes back unchanged, without the shift.
glm::vec3 CharacterMotion::CorrectPointWithNetBuffer(glm::vec3 point, float additionalShift) const {
    const Area& zone = *Grid::ENV->CourtAreas().NetBufferArea;
    if (!zone.Contains(point)) return point;

    const bool isBottom = IsBottom(CourtSide());
    const float away = isBottom ? -1 : 1;
    std::optional<glm::vec3> edge = zone.GetAreaPointInDirection(point, {point.x, 0, away * 1000});
    if (!edge) {
        Grid::BugReporter->SendAutoReport("Can't Find Point Out Of Net Buffer Area");
        edge = {point.x, 0, (isBottom ? zone.BottomLeftPos() : zone.TopLeftPos()).z};
    }
    return *edge + glm::vec3(0, 0, away * additionalShift);
}

bool CharacterMotion::IsFastMotionPossibleForCharacter() const {
    // Asked first, whatever else is true: the question raises the event that the stamina bar flashes on.
    const bool hasStamina = _character->GameBehaviour()->StaminaController().IsEnoughStaminaForFastRecovey();
    // A free match allows the fast run even without stamina or in a state that otherwise forbids
    // it.
    return (hasStamina && IsGameStateAllowedFastRecovery()) || Grid::JDG->CurrentAndLastMatchType() == MatchTypes::Free;
}

bool CharacterMotion::IsGameStateAllowedFastRecovery() const {
    const GameStates state = _character->GameBehaviour()->GameState();
    return state != GameStates::PrepareReceiveServe && state != GameStates::ServePreparation;
}

// With isNextState the answer is for an order about to begin; without it, ExecutedMovePoint tells
// whether the character is running now. In PrepareReturnShot with no such point, the first gives
// Response and the second Ready.
CycleStates CharacterMotion::GetMoveType(bool isNextState) const {
    const bool isUnderWay = isNextState || ExecutedMovePoint;
    switch (_character->GameBehaviour()->GameState()) {
        case GameStates::ServePreparation:
        case GameStates::RecoveryMovement: return isUnderWay ? CycleStates::Recover : CycleStates::Ready;
        case GameStates::Serve:
        case GameStates::Shot: return CycleStates::Shot;
        case GameStates::PrepareReturnShot:
        case GameStates::PrepareReceiveServe:
        case GameStates::PrepareReturnServe: return isUnderWay ? CycleStates::Response : CycleStates::Ready;
        default: return CycleStates::Ready;
    }
}

float CharacterMotion::GetMotionTime(glm::vec3 target, const Plan& plan, bool isFastMotion, bool isFullSpeed,
                                     bool& haveTime) const {
    haveTime = true;
    if (!plan || !Grid::BM->BallComponent()) return CalcRecoveryMoveTime(target, isFastMotion, isFullSpeed);

    // A return is timed by the ball, not by the distance. For 6 units at speed 4 the run needs 1.5
    // s; if the ball arrives in 1.2 s, haveTime becomes false, yet the time given is still based
    // on 1.2.
    const float timeAtFullSpeed = glm::distance(RootPosition(), target) / _character->RunningSpeed();
    haveTime = plan->TimeToBallReachReturnPoint >= timeAtFullSpeed && plan->IsReachableByBounce;
    return MoveParams::PositiveTime(plan->TimeToBallReachReturnPoint);
}

float CharacterMotion::CalcRecoveryMoveTime(glm::vec3 target, bool isFastMotion, bool isFullSpeed) const {
    float time = glm::distance(RootPosition(), target) / _character->RunningSpeed();

    const Ball* ball = Grid::BM->BallComponent();
    // An ordinary run is slowed to arrive shortly before the return hit, but never takes less than
    // full speed needs. If full speed needs 1 s and the buffer were 0.5, a hit in 2.5 s gives 2 s,
    // while a hit in 1.2 s leaves 1 s.
    if (!isFastMotion && !isFullSpeed && ball && time < ball->TimeToReturnHit) {
        time = engine::Max(time, ball->TimeToReturnHit - RecoveryTimeBuffer);
    }
    return MoveParams::PositiveTime(time);
}

// What the character hears

void CharacterMotion::OnShotAnimationEnd() {
    // The end of the swing releases a waiting ordinary order, which the routine notices at its
    // next look.
    if (const MoveParams* waiting = QueueMoveParams(); waiting && !waiting->IsAutoadjustment()) {
        IsDelayingNextMotion = false;
    }
    _character->GameBehaviour()->OnShotEnd();
}

void CharacterMotion::OnMotionEnd(const MotionEndParams&) {
    _isMotionExecuted = false;
    // The callback is taken out before it is called, so it runs once, and a new one stored during
    // the call is not wiped.
    if (const auto callback = std::exchange(_motionEndCallback, nullptr)) callback();
}

void CharacterMotion::OnMatchStart() {
    _isApplyRootmotion = true;
    Animator().ApplyRootMotion = true;
}

void CharacterMotion::OnMatchEnd() {
    _delayMoveFixedCoroutine.Stop();
}

void CharacterMotion::OnNewServe() {
    RecoveryTimer = 0;
    _isRecoveryMotionExecuted = false;
}

void CharacterMotion::OnGoal() {
    DropPendingOrder();
    _isRecoveryMotionExecuted = false;
}

// Judges recovery at the opponent's hit, serves excepted, and writes the verdict into the hit
// itself. With no recovery ordered, standing 3 from the centre axis counts as missing, 1.5 does
// not.
void CharacterMotion::OnPreHitBall(HitBallEventArgs& hit) {
    if (hit.ShotFromSide == CourtSide() || hit.IsServeHit) return;

    const bool isNearMiddle = AutoAdjustmentUtils::CalcDistanceToCourtCenterAxis(RootPosition()) < NearCourtMiddle;
    hit.IsMissingRecovery = !_isRecoveryMotionExecuted && !isNearMiddle;
    RecoveryStatus_E.Raise({CourtSide(), hit.IsMissingRecovery, _isRecoveryMotionExecuted, isNearMiddle});
}

// The character's own hit opens a new recovery, so the delay and the mark start over.
void CharacterMotion::OnHitBall(const HitBallEventArgs& hit) {
    if (hit.ShotFromSide != CourtSide()) return;
    RecoveryTimer = 0;
    _isRecoveryMotionExecuted = false;
}

// Adds up game time while the character could recover but has neither an order nor a next point.
// The sum stops growing once he has one and is kept until the next serve or his own hit.
void CharacterMotion::OnFrame() {
    const bool isHesitating = _character->GameBehaviour()->GameState() == GameStates::RecoveryMovement &&
                              !_isRecoveryMotionExecuted && !NextMovePoint;
    if (isHesitating) RecoveryTimer += engine::Time().GameDelta();
}

std::string CharacterMotion::GetRecoveryLog() const {
    return engine::Format("Is Recovery Was Set: {0}\nRecovery Delay: {1}\n", _isRecoveryMotionExecuted, RecoveryTimer);
}

// The body

engine::Animator& CharacterMotion::Animator() const {
    return _character->Body()->Animator();
}

void CharacterMotion::SetGlobalAnimationState(GlobalAnimationStates state) {
    const bool isMatch = state == GlobalAnimationStates::GameLocomotion;
    const auto& controller = isMatch ? AnimatorControllers::Match() : AnimatorControllers::Club();
    Animator().SetController(controller);
    // Runs the animator on the new controller at once, without advancing time.
    Animator().Update(0);
}

void CharacterMotion::SwitchRootMotion(bool on, float delayInGameSeconds) {
    _isApplyRootmotion = on;
    // The callback reads the field when it fires, not the value passed in, so the latest call
    // wins. If root motion is switched off with a delay of 1 and then on with 0, the first
    // callback also writes on.
    After(delayInGameSeconds, [this] { Animator().ApplyRootMotion = _isApplyRootmotion; });
}

// Sides are judged from where the body faces now; a target straight ahead, at angle 0, counts as
// forehand.
ShotHandTypes CharacterMotion::GetShotHandType(glm::vec3 shotTarget) const {
    const float angle = Vector3Utils::AngleY(_character->RootTransform().Forward(), shotTarget - RootPosition());
    return angle >= 0 ? ShotHandTypes::Forehand : ShotHandTypes::Backhand;
}

float CharacterMotion::GetAngleToNet() const {
    const glm::vec3 position = RootPosition();
    // Leaves out x, so standing to the side does not change the angle. From (3, 0, -8) the
    // direction is (0, 0, 8), straight at z 0.
    return engine::Angle(_character->RootTransform().Forward(), glm::vec3(0, -position.y, -position.z));
}

glm::vec3 CharacterMotion::EulerAngles() const {
    const glm::quat rotation = _character->RootTransform().Rotation();
    // The angles are worked out again only when the rotation differs from the one last converted;
    // the comparison is exact, so even a tiny turn counts.
    if (rotation != _knownRotation) {
        _knownRotation = rotation;
        _knownAngles = engine::EulerAngles(rotation);
    }
    return _knownAngles;
}

void CharacterMotion::ResetCharacterRotation() {
    _character->RootTransform().SetRotation(engine::Euler(0, IsBottom(CourtSide()) ? 0 : 180, 0));
}

void CharacterMotion::SetPosition(glm::vec3 position) {
    _character->SetPosition(position);
}

glm::vec3 CharacterMotion::RootPosition() const {
    return _character->RootTransform().Position();
}

PlayerCourtSides CharacterMotion::CourtSide() const {
    return _character->CourtSide();
}
