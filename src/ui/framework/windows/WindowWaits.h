#pragma once

#include "engine/scene/Routine.h"
#include "ui/framework/windows/UIWindow.h"

// What a routine waits for with a window. Each listens from its construction on:
//
//     const WaitForClosing closing(window);
//     co_await closing;

/// Completed once the window has raised Closed.
class WaitForClosing : public engine::EventWait {
public:
    explicit WaitForClosing(UIWindow& window) : EventWait(window.Closed) {}
};

/// Completed while the window is shown, and for good when it has closed before that.
class WaitForShowing {
public:
    explicit WaitForShowing(UIWindow& window) : _window(&window), _closing(window) {}

    bool IsCompleted() const { return !_window || _window->IsShown || _closing.IsCompleted(); }

private:
    engine::Ref<UIWindow> _window;
    WaitForClosing _closing;
};
