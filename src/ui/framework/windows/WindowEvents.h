#pragma once

#include <functional>

class UIWindow;

namespace UI {

/// Runs once the window has really closed, however long that was delayed.
using WindowClosedContinuation = std::function<void(UIWindow&)>;

struct WindowEventArgs {
    UIWindow& Window;
};

/// A listener that sets Cancel must keep the continuation, and later pass it to Close again.
struct WindowClosingEventArgs {
    UIWindow& Window;
    WindowClosedContinuation Continuation;
    bool Cancel = false;
};

struct BackButtonEventArgs {
    bool IsHandled = false;
};

/// Hears the back button, which is Escape and the gamepad's B. A handler that sets IsHandled keeps it from all later
/// ones.
class IBackButtonHandler {
public:
    virtual void OnBackButtonPressed(BackButtonEventArgs& args) = 0;

    virtual ~IBackButtonHandler() = default;
};

}  // namespace UI
