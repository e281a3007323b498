#include "engine/animation/Soles.h"

#include "engine/Math.h"

namespace engine {
namespace {

constexpr float WidestGap = 0.3f;  // beyond it the foot is dragged along
constexpr float GapWorthAStep = 0.05f;
constexpr float InvisibleGap = 0.001f;
constexpr float GapLeftAfterAStepInTheAir = 0.72f;

// Above the root, with the sole on the ground. Halfway between two strides a leg is longer than in either.
constexpr float LowestAnkle = 0.075f;
constexpr float LowestBall = 0.025f;

constexpr int SmallStepLength = 9;  // physics steps
constexpr float SmallStepHeight = 0.05f;

}  // namespace

void Soles::Hold(Pose& pose, const Skeleton& skeleton, const Placement& root, bool isSettled) {
    for (int side = 0; side < 2; ++side) {
        Foot& foot = _feet[side];
        if (foot.StepsLeft > 0) {
            foot.GoOnStepping();
        } else if (pose.FeetDown[side] > 0.5f) {
            foot.Stand(root.Apply(skeleton.Locate(pose, foot.Toes).Position));

            const bool isOtherStepping = _feet[1 - side].StepsLeft > 0;
            if (isSettled && !isOtherStepping && glm::length(foot.Gap) > GapWorthAStep) {
                foot.StepsLeft = SmallStepLength;
                foot.GapBeforeStep = foot.Gap;
            }
        } else {
            foot.Swing();
        }

        const glm::vec3 ankle = skeleton.Locate(pose, foot.Ankle).Position;
        const float sunk = Max(LowestAnkle - ankle.y, LowestBall - skeleton.Locate(pose, foot.Toes).Position.y);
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

}  // namespace engine
