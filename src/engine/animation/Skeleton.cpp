/*
 * Finds where bones are and bends limbs toward a point. A placement is built by walking up the
 * parents to the hips, so a rotation written to the pose shows in the next `Locate` of whatever
 * hangs on that bone. `Reach` needs this: it bends the middle joint first and then aims the whole
 * limb.
 */
#include "engine/animation/Skeleton.h"

#include "engine/math/Math.h"

namespace engine {
namespace {

/// A limb that is pulled quite straight locks with a visible click.
constexpr float LongestReach = 0.995f;

/// The angle between two sides of a triangle.
float AngleOpposite(float opposite, float a, float b) {
    // Rounding can push the cosine past 1 or -1, where there is no angle. Sides 3 and 4 with 5
    // opposite give 90.
    return SimMath::Acos(Clamp((Square(a) + Square(b) - Square(opposite)) / (2 * a * b), -1, 1)) * Rad2Deg;
}

/// Euler degrees of the arms' bones.
constexpr std::pair<Bone, glm::vec3> HangingArms[] = {
    {Bone::LeftShoulder, {0, 1, 3}},      {Bone::LeftUpperArm, {4, 1, 38}},   {Bone::LeftLowerArm, {-12, 12, -1}},
    {Bone::LeftHand, {-2, 1, -5}},        {Bone::RightShoulder, {0, -2, -2}}, {Bone::RightUpperArm, {-1, 6, -33}},
    {Bone::RightLowerArm, {-14, -14, 2}}, {Bone::RightHand, {15, 14, -8}}};

}  // namespace

Placement Skeleton::Locate(const Pose& pose, Bone bone) const {
    const std::optional<Bone> parent = ParentOf(bone);
    if (!parent) return {pose.Hips, pose[bone]};
    return Locate(pose, *parent) * Placement{Joints[IndexOf(bone)], pose[bone]};
}

void Skeleton::Turn(Pose& pose, Bone bone, glm::quat turn) const {
    const glm::quat before = Locate(pose, bone).Rotation;
    // The turn is in the root's axes, the pose in the parent's. Wrapped in `before`, it leaves the
    // bone at `turn * before` as seen from the root.
    pose[bone] = Normalize(pose[bone] * glm::conjugate(before) * turn * before);
}

void Skeleton::Reach(Pose& pose, Bone end, glm::vec3 target) const {
    const Bone lower = ParentOf(end).value();
    const Bone upper = ParentOf(lower).value();
    const glm::vec3 base = Locate(pose, upper).Position;
    const glm::vec3 middle = Locate(pose, lower).Position;
    const Placement tip = Locate(pose, end);

    const float upperLength = glm::distance(base, middle);
    const float lowerLength = glm::distance(middle, tip.Position);
    const float span = glm::distance(base, tip.Position);
    // Two bones of 0.4 stretch to 0.796 at most, unless the pose already holds them straighter.
    const float wantedSpan = Min(glm::distance(base, target), Max(span, (upperLength + lowerLength) * LongestReach));
    const float bend =
        AngleOpposite(span, upperLength, lowerLength) - AngleOpposite(wantedSpan, upperLength, lowerLength);

    Turn(pose, lower,
         AngleAxis(bend, Normalize(glm::cross(Normalize(middle - base), Normalize(tip.Position - middle)))));
    // The bend has moved the tip, so it is located anew.
    Turn(pose, upper, FromToRotation(Locate(pose, end).Position - base, target - base));
    pose[end] = Normalize(glm::conjugate(Locate(pose, lower).Rotation) * tip.Rotation);
}

void Skeleton::HangArms(Pose& pose, float share) {
    for (const auto& [bone, degrees] : HangingArms) pose[bone] = Slerp(pose[bone], Euler(degrees), share);
}

}  // namespace engine
