#pragma once

#include <functional>
#include <stop_token>

#include "engine/tasks/Task.h"

/// How results of worker threads come back to the game: the game's face of engine::MainQueue.
class MainThreadDispatcher {
public:
    static void Initialize();
    static bool IsInitialized();

    /// On the main thread the action runs at once; from others in the next frame, in order. Throws before Initialize.
    static void BeginInvoke(std::function<void()> action);

    /// As BeginInvoke. The task has the function's result or failure, or is cancelled if that is asked for first.
    template <class F> static auto RunAsync(F function, std::stop_token cancellation = {}) {
        const engine::TaskSource<std::invoke_result_t<F&>> source;
        const auto onCancel = std::make_shared<std::stop_callback<std::function<void()>>>(
            cancellation, [source] { source.SetCanceled(); });

        BeginInvoke([source, onCancel, function = std::move(function)]() mutable {
            if (!source.GetTask().IsCanceled()) source.Run(function);
        });
        return source.GetTask();
    }
};
