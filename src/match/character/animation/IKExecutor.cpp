#include "match/character/animation/IKExecutor.h"

#include <algorithm>
#include <utility>

#include "engine/animation/Animator.h"
#include "engine/base/Format.h"
#include "engine/math/Math.h"
#include "engine/scene/Clock.h"
#include "match/character/animation/AnimationUtils.h"

namespace {

std::size_t PlaceOf(engine::Bone bone) {
    const auto found = std::ranges::find(IKExecutor::Bones, bone);
    if (found == IKExecutor::Bones.end()) {
        throw engine::Exception(engine::Format("Try Get Unsupported Bone: {0}", engine::BoneName(bone)));
    }
    return static_cast<std::size_t>(found - IKExecutor::Bones.begin());
}

}  // namespace

void IKExecutor::Init(engine::Animator& animator) {
    _animator = &animator;
    _IKBoneRotations = {};
}

void IKExecutor::SetIKParametrs(engine::Bone targetBone, glm::vec3 additionalRotation) {
    _IKBoneRotations[PlaceOf(targetBone)] = additionalRotation;
    _isInvokeIKCallback = true;
}

void IKExecutor::IKCallback(engine::Animator& animator) {
    if (!std::exchange(_isInvokeIKCallback, false)) return;

    for (std::size_t i = 0; i < Bones.size(); ++i) {
        if (_IKBoneRotations[i]) UpdateBoneRotation(animator, Bones[i], *_IKBoneRotations[i]);
    }
}

void IKExecutor::AnimatorMoveCallback(engine::Animator& animator, engine::Transform& characterTransform) {
    if (!animator.ApplyRootMotion) return;

    const glm::vec3 extraVelocity = ExtraVelocity(animator);
    if (!_isInvokeShotRootmotionCallback) MovementAdditionalRootmotion = {};
    characterTransform.SetRotation(animator.RootRotation());
    characterTransform.SetPosition(animator.RootPosition() + extraVelocity * engine::Clock::Step);
}

glm::vec3 IKExecutor::ExtraVelocity(const engine::Animator& animator) const {
    if (!_isInvokeShotRootmotionCallback) return MovementAdditionalRootmotion;
    return _shotAdditionalRootmotion * animator.GetFloat(AnimationUtils::ADDITIONAL_ROOTMOTION_PARAMETR_HASH);
}

void IKExecutor::StartAdditionalRootmotion(glm::vec3 additionalRootmotion) {
    _isInvokeShotRootmotionCallback = true;
    _shotAdditionalRootmotion = additionalRootmotion;
}

void IKExecutor::EndAdditionalRootmotion() {
    _isInvokeShotRootmotionCallback = false;
    _shotAdditionalRootmotion = {};
}

void IKExecutor::UpdateBoneRotation(engine::Animator& animator, engine::Bone boneType,
                                    glm::vec3 additionalRotation) const {
    // Offsets of zero go on for most of a second after every swing; the way through the angles is not cheap.
    if (additionalRotation != glm::vec3(0)) animator.BendBone(boneType, additionalRotation);
}

engine::Transform& IKExecutor::GetBoneTransform(engine::Bone boneType) const {
    return _animator->BoneTransform(Bones[PlaceOf(boneType)]);
}
