#pragma once

#include <functional>
#include <stop_token>

#include "engine/tasks/Task.h"

/// Brings the results of worker threads back to the main thread. The game calls engine::MainQueue through this class.
class MainThreadDispatcher {
public:
    static void Initialize();
    static bool IsInitialized();

    /// On the main thread the action runs at once. From other threads it runs in the next frame, in the order of the
    /// calls. Throws before Initialize.
    static void BeginInvoke(std::function<void()> action);

    /// As BeginInvoke. The task gets the function's result or failure; if cancellation is asked for first, it is
    /// cancelled.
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
