#include "engine/animation/Puppet.h"

#include "engine/math/Math.h"

using namespace engine;

namespace {

glm::vec3 JointOf(Bone bone) {
    switch (bone) {
        case Bone::LeftUpperLeg: return {-0.1f, 0, 0};
        case Bone::RightUpperLeg: return {0.1f, 0, 0};
        case Bone::LeftLowerLeg:
        case Bone::RightLowerLeg:
        case Bone::LeftFoot:
        case Bone::RightFoot: return {0, -0.45f, 0};
        case Bone::LeftToes:
        case Bone::RightToes: return {0, 0, 0.1f};
        case Bone::LeftUpperArm: return {-0.2f, 0, 0};
        case Bone::RightUpperArm: return {0.2f, 0, 0};
        case Bone::LeftLowerArm:
        case Bone::RightLowerArm:
        case Bone::LeftHand:
        case Bone::RightHand: return {0, -0.28f, 0};
        default: return {0, 0.15f, 0};
    }
}

SceneObject& BuildSkeleton(SceneObject& body) {
    SceneObject& root = body.CreateChild("root");
    std::array<SceneObject*, BoneCount> bones{};
    for (std::size_t i = 0; i < BoneCount; ++i) {
        const auto bone = static_cast<Bone>(i);
        SceneObject& parent = ParentOf(bone) ? *bones[IndexOf(*ParentOf(bone))] : root;
        bones[i] = &parent.CreateChild(std::string(NodeName(bone)));
        bones[i]->Transform().SetLocalPosition(JointOf(bone));
    }
    return body;
}

float YawOf(glm::quat rotation) {
    return DeltaAngle(0, EulerAngles(rotation).y);
}

}  // namespace

Pose Puppet::Standing(float headYaw) {
    Pose pose;
    pose.Hips = {0, 0.87f, 0};  // the ankles are 9 cm above the ground
    pose.FeetDown = {1, 1};
    pose[Bone::Head] = Euler(0, headYaw, 0);
    pose[Bone::RightLowerArm] = Euler(-90, 0, 0);
    pose[Bone::LeftUpperLeg] = pose[Bone::RightUpperLeg] = pose[Bone::LeftFoot] = pose[Bone::RightFoot] =
        Euler(-30, 0, 0);
    pose[Bone::LeftLowerLeg] = pose[Bone::RightLowerLeg] = Euler(60, 0, 0);
    return pose;
}

AnimationClip Puppet::Clip(const Pose& pose, float length, glm::vec2 way) {
    return {std::make_shared<PoseTrack>(std::vector{pose}), length, {{{0, length, way, RootEasing::Linear}}}};
}

AnimatorState Puppet::State(std::string_view name, AnimationClip clip) {
    return {.Name = NameIdOf(name), .Motions = {{.Clips = {std::move(clip)}, .SpeedParameter = Pace}}};
}

ControllerAsset Puppet::Controller(std::vector<AnimatorState> states) {
    ControllerAsset controller;
    controller.Parameters = {{Direction}, {Pace, 1}, {Choice}, {Strength, 1, /*IsCurve*/ true}, {Go}};
    AnimatorState idle = State("idle");
    idle.Motions[0].Loop = true;
    controller.Add(std::move(idle));
    for (AnimatorState& state : states) controller.Add(std::move(state));
    return controller;
}

Puppet::Puppet(TestRig& rig, ControllerAsset controller)
    : _animator(BuildSkeleton(rig.Create("puppet")).Add<Animator>([&](Animator& animator) {
          animator.SetController(std::make_shared<ControllerAsset>(std::move(controller)));
      })) {
    _rootMotion = _animator.OnRootMotion.Connect([](Animator& animator) {
        animator.Transform().SetRotation(animator.RootRotation());
        animator.Transform().SetPosition(animator.RootPosition());
    });
}

void Puppet::FadeTo(std::string_view state, float seconds, float offsetSeconds) const {
    _animator.CrossFade(NameIdOf(state), seconds, /*layer*/ 0, offsetSeconds);
}

float Puppet::HeadYaw() const {
    return YawOf(_animator.BoneTransform(Bone::Head).Rotation());
}

float Puppet::ShownHeadYaw() const {
    return YawOf(_animator.BoneTransform(Bone::Head).ShownRotation());
}
