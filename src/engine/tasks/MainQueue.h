#pragma once

#include <functional>

namespace engine {

/// Hands work from any thread to the main thread, which owns scene, game state, routines and events.
class MainQueue {
public:
    /// On the main thread the action runs at once, inside the call; from others as with Post.
    static void BeginInvoke(std::function<void()> action);

    /// The action runs at the start of the next frame, in the order of posting.
    static void Post(std::function<void()> action);

    static bool IsMainThread();

    /// The engine's call, once a frame. A failing action ends it; the rest runs in the next one, before newer actions.
    static void Drain();
};

}  // namespace engine
