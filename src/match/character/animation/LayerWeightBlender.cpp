#include "match/character/animation/LayerWeightBlender.h"

#include "engine/animation/Animator.h"
#include "engine/math/Math.h"
#include "engine/scene/Clock.h"
#include "match/character/animation/AnimationUtils.h"

void LayerWeightBlender::SetHeadLayerWeight(float weight, float time, const engine::Animator& animator) {
    const float current = animator.LayerWeight(AnimationUtils::HEAD_LAYER_ID);
    if (current == weight) return;

    IsNeedBlendForHeadLayer = true;
    StartHeadLayerWeight = current;
    EndHeadLayerWeight = weight;
    HeadLayerBlendDuration = time;
    HeadLayerBlendTime = 0;
}

void LayerWeightBlender::FixedUpdateCallback(engine::Animator& animator) {
    if (!IsNeedBlendForHeadLayer) return;

    HeadLayerBlendTime += engine::Clock::Step;
    const float progress = HeadLayerBlendTime / HeadLayerBlendDuration;
    const float weight =
        progress >= 1 ? EndHeadLayerWeight : engine::Lerp(StartHeadLayerWeight, EndHeadLayerWeight, progress);
    animator.SetLayerWeight(AnimationUtils::HEAD_LAYER_ID, weight);
    IsNeedBlendForHeadLayer = weight != EndHeadLayerWeight;
}
