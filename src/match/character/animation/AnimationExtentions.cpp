#include "match/character/animation/AnimationExtentions.h"

#include <cmath>

namespace AnimationExtentions {

float GetAnimationStateFraction(const engine::StateInfo& stateInfo) {
    const float time = stateInfo.NormalizedTime;
    return !stateInfo.Loop && time >= 1 ? 1 : time - std::trunc(time);
}

float GetAnimationStateTime(const engine::StateInfo& stateInfo) {
    return stateInfo.Length * GetAnimationStateFraction(stateInfo) / stateInfo.Speed;
}

float GetAnimationStateTimeToEnd(const engine::StateInfo& stateInfo) {
    return stateInfo.Length - stateInfo.Length * GetAnimationStateFraction(stateInfo);
}

}  // namespace AnimationExtentions
