#pragma once

#include <array>
#include <glm/glm.hpp>
#include <optional>

#include "engine/animation/Bone.h"
#include "engine/base/Ref.h"

namespace engine {
class Animator;
class Transform;
}  // namespace engine

/// Adds to a body what its clips do not have: offsets on trunk and racket arm, and extra speed of the root.
/// One per CharacterBody, which calls it from the animator's IK pass and root-motion callback.
class IKExecutor {
public:
    /// The bones that can be bent.
    static constexpr std::array<engine::Bone, 6> Bones = {engine::Bone::RightHand,     engine::Bone::RightLowerArm,
                                                          engine::Bone::RightUpperArm, engine::Bone::RightShoulder,
                                                          engine::Bone::Chest,         engine::Bone::Spine};

    /// Metres per second in the world, on top of a run. The next root-motion callback uses it up.
    glm::vec3 MovementAdditionalRootmotion;

    void Init(engine::Animator& animator);

    /// Euler degrees, added per axis. The next IK pass applies all offsets that were ever set; a pass before which
    /// none was set applies nothing.
    void SetIKParametrs(engine::Bone targetBone, glm::vec3 additionalRotation);
    void IKCallback(engine::Animator& animator);

    /// Moves the body by the animator's root motion and by one physics step of the extra speed.
    void AnimatorMoveCallback(engine::Animator& animator, engine::Transform& characterTransform);
    /// What the next such move adds: that of a swing while it lasts, else that of the run.
    glm::vec3 ExtraVelocity(const engine::Animator& animator) const;

    /// The extra speed of a swing: metres per second in the world, scaled by the swing's "AdditionalRootmotion".
    void StartAdditionalRootmotion(glm::vec3 additionalRootmotion);
    void EndAdditionalRootmotion();

    /// Turns a bone. To be called inside the IK pass.
    void UpdateBoneRotation(engine::Animator& animator, engine::Bone boneType, glm::vec3 additionalRotation) const;

    /// Throws for a bone that cannot be bent.
    engine::Transform& GetBoneTransform(engine::Bone boneType) const;

private:
    engine::Ref<engine::Animator> _animator;
    bool _isInvokeIKCallback = false;
    std::array<std::optional<glm::vec3>, Bones.size()> _IKBoneRotations;
    bool _isInvokeShotRootmotionCallback = false;
    glm::vec3 _shotAdditionalRootmotion;
};
