#pragma once

#include <functional>

class UIWindow;

namespace UI {

/// Runs once the window has really closed, however long that was put off.
using WindowClosedContinuation = std::function<void(UIWindow&)>;

struct WindowEventArgs {
    UIWindow& Window;
};

/// Who sets Cancel keeps the continuation, and later passes it to Close again.
struct WindowClosingEventArgs {
    UIWindow& Window;
    WindowClosedContinuation Continuation;
    bool Cancel = false;
};

struct BackButtonEventArgs {
    bool IsHandled = false;
};

/// The back button is Escape and the gamepad's B. Who sets IsHandled keeps it from everybody after him.
class IBackButtonHandler {
public:
    virtual void OnBackButtonPressed(BackButtonEventArgs& args) = 0;

    virtual ~IBackButtonHandler() = default;
};

}  // namespace UI
