#pragma once

#include "engine/scene/Routine.h"

namespace Utilities {

/// Runs routines for objects that are not components. They go on when another scene is loaded. The game calls
/// engine::Runner through this class.
class CoroutineRunner {
public:
    static engine::Handle StartCoroutine(engine::Routine routine);

    /// Asserts that at least one routine has been started before.
    static void StopCoroutine(const engine::Handle& handle);
};

}  // namespace Utilities
