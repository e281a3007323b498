#include "engine/animation/ShownPose.h"

#include <algorithm>
#include <utility>

#include "engine/animation/Animator.h"
#include "engine/animation/ControllerAsset.h"
#include "engine/math/Math.h"
#include "engine/render/device/Graphics.h"
#include "engine/scene/Clock.h"
#include "engine/scene/SceneObject.h"

namespace engine {
namespace {

constexpr float LongestRun = 0.5f;  // metres in one step; a body that got further was placed
constexpr float CutSeconds = 0.1f;
constexpr float ShortestStepUp = 0.1f, LongestStepUp = 3;  // metres

// Degrees in one step. A run that reverses asks the hips for half a turn within three steps, and a mixture of hips
// that look opposite ways can even flip from the one side round to the other.
constexpr float FastestHipTurn = 18;
constexpr float HipFlip = 50;

constexpr float SettledSpeed = 0.5f;  // metres per second

// A bend is complete from a little before its moment to a little after it, and eases in and out around that.
constexpr float BendHeldBefore = 0.03f;
constexpr float BendHeldAfter = 0.05f;
constexpr float BendEaseSeconds = 0.18f;
constexpr float ShiftLeftAfterAStep = 0.7f;  // when its state is broken off

// A state falls behind only shortly before its moment, and is never seen much slower or faster than it plays.
constexpr float HoldBackSeconds = 0.3f;
constexpr float MostChangeOfPace = 0.3f;

// How much of a lift knees, trunk and wrist take on, and how far they may go for it. The arm does the rest.
constexpr float KneeShare = 0.3f;
constexpr float DeepestCrouch = 0.35f;
constexpr float TrunkShare = 0.45f;
constexpr float MostTrunkDegrees = 20;
constexpr float WristShare = 0.35f;
constexpr float MostWristDegrees = 25;

// Who is short of breath lets trunk, head and arms hang. Who is out of it puts the hands just above the knees.
constexpr float BendingSeconds = 0.4f, UprightSeconds = 0.3f;
// What the right hand holds stays off the ground.
constexpr float TrunkOfTired = 34, HeadOfTired = 12, RightHandOfTired = -12;  // degrees
constexpr float TrunkOnKnees = 58, HeadOnKnees = -10, RightHandOnKnees = -45;
constexpr float DepthOnKnees = 0.1f;                // metres
constexpr float Heave = 6, HeavesPerSecond = 1.6f;  // degrees
constexpr glm::vec3 HandOnKnee{0, 0.07f, 0.06f};

// Who has overreached leans over so far, with the hips over the foot on that side.
constexpr float OverreachSeconds = 0.7f, TippingSeconds = ShownPose::LungeSeconds, RightingSeconds = 0.25f;
constexpr float TrunkOfOverreach = 44, HipsOfOverreach = 0.2f, DepthOfOverreach = 0.08f;  // degrees, metres
constexpr glm::vec3 ArmThrownOut{-0.52f, 0.12f, 0.05f};  // from the shoulder to the hand
/// Until the stroke the hips stay behind, which stretches the racket's arm.
constexpr float HipsBeforeStroke = -0.3f, DepthOfLunge = 0.2f, StepOfLunge = 0.4f, FollowThroughSeconds = 0.25f;

/// A point is not bent lower than this: what it belongs to would go into the ground.
constexpr float LowestPoint = 0.13f;

float BendAmount(float secondsToMoment) {
    const float outside = Max(secondsToMoment - BendHeldBefore, -secondsToMoment - BendHeldAfter);
    return SmoothStep(1, 0, outside / BendEaseSeconds);
}

/// The turn about a joint that lifts a point by so much, as far as the limit allows.
glm::quat LiftingTurn(glm::vec3 jointToPoint, float lift, float mostDegrees) {
    constexpr float ShortestLever = 0.3f;  // above the joint, a turn would push the point aside and lift nothing
    const glm::vec3 lever = Flat(jointToPoint);
    const float length = glm::length(lever);
    const float degrees = Clamp(lift / Max(length, ShortestLever) * Rad2Deg, -mostDegrees, mostDegrees);
    return AngleAxis(degrees * Min(length / ShortestLever, 1), glm::cross(lever, Direction::Up));
}

}  // namespace

bool ShownPose::IsNeeded() {
    return Time().IsShownBetweenSteps() || !Graphics::Current().IsNull();
}

void ShownPose::StepUpIn(NameId gait) {
    if (!_hasStarted || _lastStep < Time().Steps() - 1 || !HasPose() || !_animator.HasState(gait)) return;

    const Placement root = Root();
    const glm::vec3 lag = Flat(_lastRoot.Position - root.Position);
    if (glm::length(lag) < ShortestStepUp || glm::length(lag) > LongestStepUp) return;

    // From here on the root looks the new way, and the hips make up for it.
    const glm::quat rootTurn = glm::conjugate(root.Rotation) * std::exchange(_lastRoot.Rotation, root.Rotation);
    _latest[Bone::Hips] = rootTurn * _latest[Bone::Hips];
    _latest.Hips = rootTurn * _latest.Hips;
    _earlier = _latest;

    const auto& controller = _animator.Controller();
    _stepUp.emplace(controller, *controller->Find(gait), glm::conjugate(root.Rotation) * -lag, _latest);
    _stateAtPlace = _animator.Current().Name;
    _wholeLag = _earlierLag = _lag = lag;
    _stoop = _lean = _overreachSide = 0;  // the walk begins in the pose that they have made
    _wasCut = _wasUpdatedByHand = false;
    ShowLag(lag);
}

void ShownPose::FollowStepUp(Pose& pose) {
    _earlierLag = _lag;
    if (!_stepUp) return;

    // Whatever the body does next must not wait for the walk.
    _stepUp->Advance(pose, /*isInAHurry*/ _animator.InTransition() || _animator.Current().Name != _stateAtPlace);
    _lag = _wholeLag * _stepUp->Left();
    if (_stepUp->HasArrived()) _stepUp.reset();
}

void ShownPose::ShowLag(glm::vec3 lag) {
    Transform& body = _animator.Transform();
    body.SetShownLocal(std::nullopt);
    if (lag == glm::vec3(0)) return;

    Placement shown = body.ShownLocal();
    shown.Position += lag;
    body.SetShownLocal(shown);
}

void ShownPose::FollowStep() {
    if (!HasPose()) return;

    const float way = glm::distance(ShownRoot().Position, _lastRoot.Position);
    const bool hasPaused = std::exchange(_lastStep, Time().Steps()) != Time().Steps() - 1;
    if (!_hasStarted || hasPaused || way > LongestRun) StartOver();

    Pose pose = _animator._pose;
    EaseCut(pose, ShownRoot());
    const bool isSettled = !_stepUp && !_animator.InTransition() && way < SettledSpeed * Clock::Step;
    FollowStepUp(pose);
    const Placement root = ShownRoot();
    FollowBend();
    HoldBack(pose);
    _swing.Advance(pose, _skeleton, root);
    _shift *= _swing.SeenShare();
    if (!_wasUpdatedByHand) SlowHips(pose, root);
    BendToShift(pose);
    Stoop(pose);
    LeanAside(pose);
    _soles.Hold(pose, _skeleton, root, isSettled);

    _earlier = std::exchange(_wasUpdatedByHand, false) ? pose : _latest;
    _latest = pose;
    _lastRoot = root;
}

void ShownPose::Show() {
    if (!HasPose()) return;
    if (!_hasStarted || std::exchange(_wasUpdatedByHand, false)) StartOver();

    const float fraction = _lastStep == Time().Steps() ? Time().ShownFraction() : 1;
    ShowLag(Lerp(_earlierLag, _lag, fraction));
    const Pose pose = Mix(_earlier, _latest, fraction);
    for (std::size_t i = 0; i < BoneCount; ++i) {
        Transform& bone = _animator._bones[i]->Transform();
        const glm::vec3 position = i == IndexOf(Bone::Hips) ? pose.Hips : bone.LocalPosition();
        bone.SetShownLocal(Placement{position, pose.Rotations[i], bone.LocalScale()});
    }
}

bool ShownPose::HasPose() {
    return _animator._hasPose && _animator.FindBones();
}

Placement ShownPose::Root() const {
    const Transform& root = _animator._bones[IndexOf(Bone::Hips)]->Parent()->Transform();
    Placement placement = root.World();
    placement.Scale = root.Shown().Scale;  // a body that is drawn taller still stands where it stands
    return placement;
}

Placement ShownPose::ShownRoot() const {
    Placement root = Root();
    root.Position += _lag;
    return root;
}

void ShownPose::StartOver() {
    _stepUp.reset();
    _earlierLag = _lag = {};
    for (std::size_t i = 0; i < BoneCount; ++i) _skeleton.Joints[i] = _animator._bones[i]->Transform().LocalPosition();
    _earlier = _latest = _lastEased = _animator._pose;
    _lastHips = _latest[Bone::Hips];
    _lastRoot = Root();
    _soles = {};
    _cutShare = 0;
    _shift = {};
    _recent.fill(_latest);
    _stepsBehind = 0;
    _swing = {};
    _wasCut = false;
    _hasStarted = true;
}

void ShownPose::EaseCut(Pose& pose, const Placement& root) {
    const bool hasFlipped = Angle(std::exchange(_lastHips, pose[Bone::Hips]), pose[Bone::Hips]) > HipFlip;
    if (std::exchange(_wasCut, false) || hasFlipped) {
        // The root may have turned with the cut while the hips turned back, which is no difference to the eye.
        const glm::quat rootTurn = glm::conjugate(root.Rotation) * _lastRoot.Rotation;
        _lastEased[Bone::Hips] = rootTurn * _lastEased[Bone::Hips];
        _cutDifference.Hips = rootTurn * _lastEased.Hips - pose.Hips;
        for (std::size_t i = 0; i < BoneCount; ++i) {
            _cutDifference.Rotations[i] = _lastEased.Rotations[i] * glm::conjugate(pose.Rotations[i]);
        }
        _cutShare = 1;
    }

    _cutShare = Max(_cutShare - Clock::Step / CutSeconds, 0);
    if (_cutShare > 0) {
        pose.Hips += _cutDifference.Hips * _cutShare;
        for (std::size_t i = 0; i < BoneCount; ++i) {
            pose.Rotations[i] = Lerp(NoRotation, _cutDifference.Rotations[i], _cutShare) * pose.Rotations[i];
        }
    }
    _lastEased = pose;
}

void ShownPose::FollowBend() {
    const StateInfo next = _animator.Next();
    const StateInfo state = _bend && next.Name == _bend->State ? next : _animator.Current();
    if (!_bend || state.Name != _bend->State) {
        _bend.reset();
        _shift *= ShiftLeftAfterAStep;
        _stepsBehind = MoveTowards(_stepsBehind, 0, MostChangeOfPace);
        return;
    }

    const float secondsToMoment = (_bend->NormalizedTime - state.NormalizedTime) * state.Length / state.Speed;
    float stepsEarly = 0;
    if (_bend->DueInSeconds) {
        const float due = *_bend->DueInSeconds -= Clock::Step;
        if (due > -Clock::Step && due < HoldBackSeconds && state.Multiplier > 0) {
            stepsEarly = (due - secondsToMoment / state.Multiplier) / Clock::Step;
        }
    }
    const auto mostSteps = static_cast<float>(_recent.size() - 1);
    _stepsBehind = MoveTowards(_stepsBehind, Clamp(stepsEarly, 0, mostSteps), MostChangeOfPace);

    const float shownSecondsToMoment = secondsToMoment + _stepsBehind * Clock::Step * state.Multiplier;
    _shift = _bend->Shift * BendAmount(shownSecondsToMoment);
    _shiftedPoint = _bend->Point;
    _isPastMoment = shownSecondsToMoment < 0;
    if (shownSecondsToMoment < -(BendHeldAfter + BendEaseSeconds)) _bend.reset();
}

void ShownPose::HoldBack(Pose& pose) {
    std::shift_right(_recent.begin(), _recent.end(), 1);
    _recent.front() = pose;
    if (_stepsBehind <= 0) return;

    const float older = std::ceil(_stepsBehind);
    const auto index = static_cast<std::size_t>(older);
    pose = Mix(_recent[index], _recent[index - 1], older - _stepsBehind);
}

void ShownPose::SlowHips(Pose& pose, const Placement& root) const {
    const glm::quat before = glm::conjugate(root.Rotation) * _lastRoot.Rotation * _latest[Bone::Hips];
    pose[Bone::Hips] = RotateTowards(before, pose[Bone::Hips], FastestHipTurn);
}

void ShownPose::BendToShift(Pose& pose) {
    constexpr float InvisibleShift = 0.001f;
    if (glm::length(_shift) < InvisibleShift) return;

    const auto place = [&](Bone bone) { return _skeleton.Locate(pose, bone).Position; };
    const auto point = [&] { return _skeleton.Locate(pose, Bone::RightHand).Apply(_shiftedPoint); };
    const float lift = Max(_shift.y, Min(LowestPoint - point().y, 0));
    const glm::vec3 target = point() + WithY(_shift, lift);

    // A left hand that holds on to the same thing stays on it.
    constexpr float HoldingDistance = 0.15f;
    constexpr float FreeDistance = 0.3f;
    const float hold =
        InverseLerp(FreeDistance, HoldingDistance, glm::distance(place(Bone::LeftHand), place(Bone::RightHand)));
    const glm::vec3 grip = _skeleton.Locate(pose, Bone::RightHand).Undo(place(Bone::LeftHand));

    if (lift < 0) MoveHips(pose, {0, -Min(-lift * KneeShare, DeepestCrouch), 0});
    // Afterwards the point swings round the body or over it; a trunk that followed would reel.
    if (!_isPastMoment) _spineToPoint = point() - place(Bone::Spine);
    const glm::quat trunk = LiftingTurn(_spineToPoint, lift * TrunkShare, MostTrunkDegrees);
    const glm::quat halfTrunk = Lerp(NoRotation, trunk, 0.5f);
    _skeleton.Turn(pose, Bone::Spine, halfTrunk);
    _skeleton.Turn(pose, Bone::Chest, halfTrunk);
    _skeleton.Turn(pose, Bone::RightHand,
                   LiftingTurn(point() - place(Bone::RightHand), lift * WristShare, MostWristDegrees));
    _skeleton.Reach(pose, Bone::RightHand, place(Bone::RightHand) + target - point());

    if (hold <= 0) return;
    const glm::vec3 movedGrip = _skeleton.Locate(pose, Bone::RightHand).Apply(grip);
    _skeleton.Reach(pose, Bone::LeftHand, Lerp(place(Bone::LeftHand), movedGrip, hold));
}

void ShownPose::Stoop(Pose& pose) {
    const auto follow = [](float& share, bool isWanted) {
        share = MoveTowards(share, isWanted ? 1 : 0, Clock::Step / (isWanted ? BendingSeconds : UprightSeconds));
        return SmoothStep(0, 1, share);
    };
    const float stoop = follow(_stoop, _breath != Breath::Easy);
    const float lean = follow(_lean, _breath == Breath::Gone);
    if (stoop <= 0) return;

    const auto bend = [&](Bone bone, float degrees) {
        _skeleton.Turn(pose, bone, AngleAxis(stoop * degrees, Direction::Right));
    };
    const float trunk = Lerp(TrunkOfTired, TrunkOnKnees, lean);
    const float heave = Heave * std::sin(2 * Pi * HeavesPerSecond * static_cast<float>(Time().Steps()) * Clock::Step);
    MoveHips(pose, {0, -lean * DepthOnKnees, 0});
    bend(Bone::Spine, trunk / 2);
    bend(Bone::Chest, trunk / 2 + heave);
    bend(Bone::Head, Lerp(HeadOfTired, HeadOnKnees, lean));
    Skeleton::HangArms(pose, stoop);
    for (const Bone arm : {Bone::LeftUpperArm, Bone::RightUpperArm}) bend(arm, -trunk);
    bend(Bone::RightHand, Lerp(RightHandOfTired, RightHandOnKnees, lean));
    if (lean <= 0) return;

    for (const auto& [hand, knee] :
         {std::pair(Bone::LeftHand, Bone::LeftLowerLeg), {Bone::RightHand, Bone::RightLowerLeg}}) {
        const glm::vec3 place = _skeleton.Locate(pose, knee).Position + HandOnKnee;
        _skeleton.Reach(pose, hand, Lerp(_skeleton.Locate(pose, hand).Position, place, lean));
    }
}

void ShownPose::LeanAside(Pose& pose) {
    if (_overreachSide == 0) return;

    _secondsOfOverreach += Clock::Step;
    const float left = OverreachSeconds + (_isLunge ? LungeSeconds : 0) - _secondsOfOverreach;
    if (left <= 0) {
        _overreachSide = 0;
        return;
    }

    // A swing that leans over by itself, as a lunge does, needs no more: the racket would go into the ground.
    const glm::vec3 trunk = _skeleton.Locate(pose, Bone::Head).Position - pose.Hips;
    const float present = std::atan2(_overreachSide * trunk.x, trunk.y) * Rad2Deg;
    const float share = SmoothStep(0, 1, Min(_secondsOfOverreach / TippingSeconds, left / RightingSeconds)) *
                        Clamp01(1 - present / TrunkOfOverreach);
    const float side = share * _overreachSide;
    const float hasStruck = _isLunge ? Clamp01((_secondsOfOverreach - LungeSeconds) / FollowThroughSeconds) : 1;
    const Placement racketHand = _skeleton.Locate(pose, Bone::RightHand);

    const float aside = Lerp(HipsBeforeStroke, HipsOfOverreach, hasStruck);
    MoveHips(pose, {side * aside, -share * (_isLunge ? DepthOfLunge : DepthOfOverreach), 0});
    if (_isLunge) {
        const Bone trailing = _overreachSide > 0 ? Bone::LeftFoot : Bone::RightFoot;
        _skeleton.Reach(pose, trailing,
                        _skeleton.Locate(pose, trailing).Position - glm::vec3(side * StepOfLunge, 0, 0));
    }
    const glm::quat halfTurn = AngleAxis(-side * TrunkOfOverreach / 2, Direction::Forward);
    _skeleton.Turn(pose, Bone::Spine, halfTurn);
    _skeleton.Turn(pose, Bone::Chest, halfTurn);
    const glm::vec3 hand = _skeleton.Locate(pose, Bone::LeftHand).Position;
    const glm::vec3 thrownOut = _skeleton.Locate(pose, Bone::LeftUpperArm).Position + ArmThrownOut;
    _skeleton.Reach(pose, Bone::LeftHand, Lerp(hand, thrownOut, share * hasStruck));
    if (hasStruck == 1) return;

    const Placement moved = _skeleton.Locate(pose, Bone::RightHand);
    _skeleton.Reach(pose, Bone::RightHand, Lerp(racketHand.Position, moved.Position, hasStruck));
    _skeleton.Turn(pose, Bone::RightHand,
                   Lerp(racketHand.Rotation * glm::conjugate(moved.Rotation), NoRotation, hasStruck));
}

/// The feet stay where they are.
void ShownPose::MoveHips(Pose& pose, glm::vec3 way) const {
    const glm::vec3 left = _skeleton.Locate(pose, Bone::LeftFoot).Position;
    const glm::vec3 right = _skeleton.Locate(pose, Bone::RightFoot).Position;
    pose.Hips += way;
    _skeleton.Reach(pose, Bone::LeftFoot, left);
    _skeleton.Reach(pose, Bone::RightFoot, right);
}

}  // namespace engine
