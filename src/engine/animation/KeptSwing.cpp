/*
 * Delays the upper body of a swing behind the animator. While KeepBack is called before each
 * Advance, poses are recorded and the one shown falls further behind the newest. GoOn lets the
 * shown pose catch up, after which the record is dropped and the animator's pose passes unchanged.
 * If the calls stop without GoOn, the last shown pose sinks into the present one instead.
 */
#include "engine/animation/KeptSwing.h"

#include <algorithm>
#include <cmath>
#include <utility>

#include "engine/math/Math.h"
#include "engine/scene/Clock.h"

namespace engine {
namespace {

constexpr float StepsToRest = 4;
constexpr float SecondsOfSinking = 1, SecondsOfHangingArms = 0.4f;

/// A stroke that is asked for when the ball is already there would be a jump.
constexpr float ShortestSwing = 3 * Clock::Step;

constexpr float FarthestLook = 70;           // degrees, against the trunk
constexpr float ShareOfLookInAStep = 0.16f;  // of the way that the eyes still lack

/// Hips, trunk and arms turn as in the other pose. The feet stay where they are.
void Wear(Pose& pose, const Pose& above, const Skeleton& skeleton) {
    constexpr std::array Feet{Bone::LeftFoot, Bone::RightFoot};
    // Taken before the hips change, since the legs hang on them and would carry the feet along.
    const std::array places{skeleton.Locate(pose, Feet[0]), skeleton.Locate(pose, Feet[1])};
    // Copies the bones before LeftUpperLeg, which relies on the legs standing last in Bone.
    std::copy_n(above.Rotations.begin(), IndexOf(Bone::LeftUpperLeg), pose.Rotations.begin());
    for (std::size_t i = 0; i < Feet.size(); ++i) {
        skeleton.Reach(pose, Feet[i], places[i].Position);
        skeleton.Turn(pose, Feet[i], places[i].Rotation * glm::conjugate(skeleton.Locate(pose, Feet[i]).Rotation));
    }
}

float YawOf(glm::vec3 way) {
    return std::atan2(way.x, way.z) * Rad2Deg;
}

}  // namespace

void KeptSwing::GoOn(float secondsToBall) {
    if (_kept.empty() || _catchingUp > 0 || _secondsOfSinking > 0) return;
    _stepsToCatchUp = _stepsBehind;
    // With 10 steps to make up and the ball 20 steps away this is 0.5, so the shown pose moves on
    // by 1.5 recorded steps in each step.
    _catchingUp = _stepsBehind * Clock::Step / Max(secondsToBall, ShortestSwing);
}

float KeptSwing::SeenShare() const {
    if (_kept.empty()) return 1;
    // If 10 steps were missing when the stroke was asked for and 4 still are, this gives 0.6.
    return _catchingUp > 0 ? 1 - _stepsBehind / _stepsToCatchUp : 0;
}

void KeptSwing::Advance(Pose& pose, const Skeleton& skeleton, const Placement& root) {
    if (_ball && (_kept.empty() || _secondsOfSinking > 0)) {
        // The same pose is pushed again below, so there are two neighbours to mix from the first
        // step on.
        _kept = {pose};
        _stepsBehind = _catchingUp = _secondsOfSinking = _headTurn = 0;
    }
    if (_kept.empty()) return;
    if (!_ball && _catchingUp == 0) return Sink(pose, skeleton);

    _kept.push_back(pose);
    const auto newest = static_cast<float>(_kept.size() - 1);
    if (_catchingUp > 0) {
        // Shrinks the head's turn in proportion to the steps still missing, so both reach 0
        // together. It needs the old _stepsBehind and so comes before the subtraction.
        _headTurn *= Max(1 - _catchingUp / _stepsBehind, 0);
        _stepsBehind -= _catchingUp;
    } else {
        // Slows the shown pose to a halt instead of freezing it: the lag grows by 0.25, 0.5, 0.75
        // and then 1 a step, so the place shown goes 0.75, 1.25, 1.5 and stays at 1.5.
        _stepsBehind += Min(newest / StepsToRest, 1);
    }
    if (_stepsBehind <= 0) {
        _kept.clear();
        _ball.reset();
        return;
    }

    const float place = newest - _stepsBehind;
    // The limit keeps index + 1 within the record even if a tiny lag is rounded away and place
    // equals newest.
    const std::size_t index = std::min(static_cast<std::size_t>(place), _kept.size() - 2);
    Wear(pose, Mix(_kept[index], _kept[index + 1], place - static_cast<float>(index)), skeleton);
    LookAfterBall(pose, skeleton, root);
    _lastShown = pose;
}

void KeptSwing::LookAfterBall(Pose& pose, const Skeleton& skeleton, const Placement& root) {
    // Taking the ball out makes it count for one step only; without a new KeepBack the next
    // Advance begins to sink.
    if (const std::optional<glm::vec3> ball = std::exchange(_ball, std::nullopt); ball && _catchingUp == 0) {
        const Placement head = skeleton.Locate(pose, Bone::Head);
        const float trunk = YawOf(skeleton.Locate(pose, Bone::Chest).Rotation * Direction::Forward);
        const float toBall = DeltaAngle(trunk, YawOf(root.Undo(*ball) - head.Position));
        const float present = DeltaAngle(trunk, YawOf(head.Rotation * Direction::Forward));
        // The limit holds for the head's angle to the trunk, so the turn the pose already has is
        // taken off. Towards a target of 50 degrees the turn goes 0, 8, 14.72.
        _headTurn = Lerp(_headTurn, Clamp(toBall, -FarthestLook, FarthestLook) - present, ShareOfLookInAStep);
    }
    for (const Bone bone : {Bone::Neck, Bone::Head}) {
        // The head hangs on the neck, so the two halves add up for it.
        skeleton.Turn(pose, bone, AngleAxis(_headTurn / 2, Direction::Up));
    }
}

/// Always from what was seen last: a mixture with the pose at the start could flip when the two look opposite ways.
void KeptSwing::Sink(Pose& pose, const Skeleton& skeleton) {
    const auto left = [&] { return SmoothStep(1, 0, _secondsOfSinking / SecondsOfSinking); };
    const float before = left();
    _secondsOfSinking += Clock::Step;
    if (left() <= 0) return _kept.clear();

    Pose relaxed = pose;
    // The amount stays at 1 for the first 0.4 seconds, then falls to 0 at 1 second; at 0.7 it is
    // 0.5.
    Skeleton::HangArms(relaxed,
                       SmoothStep(1, 0, InverseLerp(SecondsOfHangingArms, SecondsOfSinking, _secondsOfSinking)));
    // Dividing by the share before makes the steps multiply to the whole curve: from 0.5 to 0.4
    // keeps 0.8 of the last pose. The share before is above 0, as sinking ends once it is used up.
    Wear(pose, Mix(relaxed, _lastShown, left() / before), skeleton);
    _lastShown = pose;
}

}  // namespace engine
