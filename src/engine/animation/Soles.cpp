#include "engine/animation/Soles.h"

#include "engine/math/Math.h"

namespace engine {
namespace {

constexpr float WidestGap = 0.3f;  // beyond it the foot is dragged along
constexpr float GapWorthAStep = 0.05f;
constexpr float InvisibleGap = 0.001f;
constexpr float GapLeftAfterAStepInTheAir = 0.72f;

// Above the root, with the sole on the ground. Halfway between two strides a leg is longer than in either.
constexpr float LowestAnkle = 0.075f;
constexpr float LowestBall = 0.025f;

// How high a foot is carried at least, by the way that it goes in one step.
constexpr float RollingWay = 0.01f;
constexpr float StridingWay = 0.08f;
constexpr float StridingClearance = 0.06f;
constexpr float ClearanceLeftAfterAStep = 0.3f;

constexpr int SmallStepLength = 9;  // physics steps
constexpr float SmallStepHeight = 0.05f;

}  // namespace

void Soles::Hold(Pose& pose, const Skeleton& skeleton, const Placement& root, bool isSettled) {
    for (int side = 0; side < 2; ++side) {
        Foot& foot = _feet[side];
        const glm::vec3 ball = skeleton.Locate(pose, foot.Toes).Position;
        if (foot.StepsLeft > 0) {
            foot.GoOnStepping();
        } else if (pose.FeetDown[side] > 0.5f) {
            foot.Stand(root.Apply(ball));

            const bool isOtherStepping = _feet[1 - side].StepsLeft > 0;
            if (isSettled && !isOtherStepping && glm::length(foot.Gap) > GapWorthAStep) {
                foot.StepsLeft = SmallStepLength;
                foot.GapBeforeStep = foot.Gap;
            }
        } else {
            foot.Swing();
        }
        foot.KeepClear(root.Apply(ball) + foot.Gap);

        const glm::vec3 ankle = skeleton.Locate(pose, foot.Ankle).Position;
        const float sunk = Max(LowestAnkle - ankle.y, LowestBall - ball.y) + foot.Clearance;
        const glm::vec3 shift = WithY(foot.Gap, Max(foot.Gap.y, sunk));
        if (glm::length(shift) >= InvisibleGap) skeleton.Reach(pose, foot.Ankle, root.Undo(root.Apply(ankle) + shift));
    }
}

void Soles::Foot::Stand(glm::vec3 ball) {
    Gap = ClampLength(Flat(Spot.value_or(ball + Gap) - ball), WidestGap);
    Spot = ball + Gap;
}

void Soles::Foot::Swing() {
    Spot.reset();
    Gap *= GapLeftAfterAStepInTheAir;
}

void Soles::Foot::GoOnStepping() {
    Spot.reset();
    const float left = static_cast<float>(--StepsLeft) / SmallStepLength;
    Gap = GapBeforeStep * SmoothStep(0, 1, left) + Direction::Up * (SmallStepHeight * SimMath::Sin(Pi * left));
}

void Soles::Foot::KeepClear(glm::vec3 shownBall) {
    const float way = glm::length(Flat(shownBall - LastShown.value_or(shownBall)));
    Clearance = Max(StridingClearance * InverseLerp(RollingWay, StridingWay, way), Clearance * ClearanceLeftAfterAStep);
    LastShown = shownBall;
}

}  // namespace engine
