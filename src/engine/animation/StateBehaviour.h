#pragma once

#include "engine/animation/StateInfo.h"

namespace engine {

class Animator;

/// Code that belongs to a state of a controller. Every animator has its own copy, so it may keep fields.
/// The calls come inside the animator's updates; during a fade the old state and the new one both get theirs.
class StateBehaviour {
public:
    virtual ~StateBehaviour() = default;

    /// Called before the state is first evaluated.
    virtual void OnStateEnter(Animator&, const StateInfo&, int /*layer*/) {}
    virtual void OnStateUpdate(Animator&, const StateInfo&, int /*layer*/) {}
    /// When the state has faded out, or before the state that cut it off is entered.
    virtual void OnStateExit(Animator&, const StateInfo&, int /*layer*/) {}
};

}  // namespace engine
