#pragma once

#include <functional>
#include <memory>

#include "engine/base/Enum.h"
#include "engine/scene/Component.h"

namespace engine {

enum class Ease { Linear, In, Out, Both, Jump };
ENUM_NAMES(Ease, Linear, In, Out, Both, Jump)

/// Bends a progress from 0 to 1. Out slows down; Jump stays at 0 until the end.
float Eased(Ease ease, float progress);

/// A short change on real time, kept as a member of its component.
class Tween {
public:
    /// Replaces what was playing. `step` gets the progress in every frame, at last 1: at once if the owner is hidden
    /// or there is no time, and early if it gets hidden.
    void Play(Component& owner, float seconds, Ease ease, std::function<void(float)> step);

    /// Stops and leaves things as they are.
    void Stop() { _run.reset(); }
    bool IsPlaying() const;

    struct Run;

private:
    std::shared_ptr<Run> _run;
};

}  // namespace engine
