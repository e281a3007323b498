#pragma once

#include "engine/scene/Routine.h"
#include "ui/framework/windows/UIWindow.h"

// Objects that let a routine wait for a window. Each begins to listen when it is constructed:
//
// const WaitForClosing closing(window);
// co_await closing;

/// Completed once the window has raised Closed.
class WaitForClosing : public engine::EventWait {
public:
    explicit WaitForClosing(UIWindow& window) : EventWait(window.Closed) {}
};

/// Completed while the window is shown, and also once it has closed without having been shown.
class WaitForShowing {
public:
    explicit WaitForShowing(UIWindow& window) : _window(&window), _closing(window) {}

    bool IsCompleted() const { return !_window || _window->IsShown || _closing.IsCompleted(); }

private:
    engine::Ref<UIWindow> _window;
    WaitForClosing _closing;
};
