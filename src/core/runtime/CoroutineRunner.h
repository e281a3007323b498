#pragma once

#include "engine/scene/Routine.h"

namespace Utilities {

/// Runs the routines of objects that are no components, across scene loads: the game's face of engine::Runner.
class CoroutineRunner {
public:
    static engine::Handle StartCoroutine(engine::Routine routine);

    /// Asserts that a routine has ever been started.
    static void StopCoroutine(const engine::Handle& handle);
};

}  // namespace Utilities
