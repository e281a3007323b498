/*
 * Checks animator states as they are added and finds them by name. What passes here is relied on
 * by PlayingState, which does not check again.
 */
#include "engine/animation/ControllerAsset.h"

#include <algorithm>

#include "engine/base/Exception.h"

namespace engine {
namespace {

// The length must be above 0 because playing divides by it. With the first direction at 0 and the
// rest rising, a direction from 0 up to 1 has a clip at or before it, which MotionMix::Aim steps
// back to.
bool IsPlayable(const Motion& motion) {
    const auto isComplete = [](const AnimationClip& clip) { return clip.Poses && clip.Length > 0; };
    return !motion.Clips.empty() && std::ranges::all_of(motion.Clips, isComplete) &&
           motion.Clips.front().Direction == 0 && std::ranges::is_sorted(motion.Clips, {}, &AnimationClip::Direction);
}

bool IsPlayable(const AnimatorState& state) {
    return !state.Motions.empty() && state.Motions.size() <= AnimatorState::MaxMotions &&
           std::ranges::all_of(state.Motions, [](const Motion& motion) { return IsPlayable(motion); });
}

}  // namespace

void ControllerAsset::Add(AnimatorState state) {
    const std::string name = std::to_string(state.Name);
    if (!IsPlayable(state)) throw Exception("Animator state " + name + " is incomplete");
    // The index is the place that push_back fills next; a taken name throws before the list of
    // states has changed.
    if (!_stateIndices.emplace(state.Name, _states.size()).second) {
        throw Exception("There are two animator states " + name);
    }
    _states.push_back(std::move(state));
}

const AnimatorState* ControllerAsset::Find(NameId name) const {
    const auto found = _stateIndices.find(name);
    // Points into the vector, so a later Add may leave it dangling.
    return found == _stateIndices.end() ? nullptr : &_states[found->second];
}

}  // namespace engine
