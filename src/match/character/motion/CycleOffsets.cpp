#include "match/character/motion/CycleOffsets.h"

#include <array>

#include "match/character/animation/AnimationUtils.h"
#include "match/character/animation/AnimatorLayerInfo.h"

namespace {

using enum MovementState;

float CrossStepFromStanding(float direction) {
    constexpr std::array bySector{0.75f, 0.4f, 0.4f, 0.4f, 0.08f, 0.0f, 0.0f, 0.0f};
    return bySector[AnimationUtils::GetDirectionType(direction)];
}

float WalkAfter(MovementState previousState, float direction) {
    if (previousState == TurnFromServeStanceLeft) return 0.6f;
    if (previousState != FreeTurnInMotion) return 0.3f;

    const std::array bySector{0.1f, 0.25f, 0.15f, 0.6f, direction > 0.5f ? 0.1f : 0.6f, 0.3f, 0.1f, 0.1f};
    return bySector[AnimationUtils::GetDirectionType(direction)];
}

}  // namespace

float GetMovementStateCycleOffset(MovementState state, const AnimatorLayerInfo& layer, MovementState previousState,
                                  float direction) {
    const float cycle = layer.StateTimeNormalized_Current;
    switch (state) {
        case CrossStep: return previousState == Ready ? CrossStepFromStanding(direction) : cycle + 0.75f;
        case CrossStep2:
        case Follow: return cycle;
        case Shuffle: return cycle + 0.1f;
        case ShuffleWide: return cycle + 0.5f;
        case Adjust: return cycle + 0.25f;
        case Sprint:
            if (previousState == TurnSprint || previousState == TurnSprint_NoJump) return 0;
            return previousState == Sprint ? layer.GetSelfTransitionOffset(0.1f) : cycle;
        case Walk: return WalkAfter(previousState, direction);
        default: return 0;
    }
}
