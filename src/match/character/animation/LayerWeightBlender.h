#pragma once

namespace engine {
class Animator;
}

/// Fades the relaxed head in and out. One per character, stepped by its movement system.
class LayerWeightBlender {
public:
    bool IsNeedBlendForHeadLayer = false;  // a blend is running
    float StartHeadLayerWeight = 0;
    float EndHeadLayerWeight = 0;
    float HeadLayerBlendDuration = 0;  // seconds
    float HeadLayerBlendTime = 0;

    /// Starts a blend, unless the layer has that weight already.
    void SetHeadLayerWeight(float weight, float time, const engine::Animator& animator);
    void FixedUpdateCallback(engine::Animator& animator);
};
