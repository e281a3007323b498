#pragma once

#include <string>

#include "engine/base/Event.h"

namespace engine {

/// The controls only say which sound their style names ("press", "release", "tab", "tick", "open", "close").
struct UiSound {
    static inline Event<const std::string&> Wanted_E;

    /// An empty name is silence.
    static void Play(const std::string& name) {
        if (!name.empty()) Wanted_E.Raise(name);
    }
};

}  // namespace engine
