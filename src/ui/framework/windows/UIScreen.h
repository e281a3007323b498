#pragma once

#include <string>
#include <string_view>

#include "engine/scene/SceneObject.h"
#include "ui/framework/navigation/IInputProcessor.h"
#include "ui/framework/windows/WindowEvents.h"

namespace UI {

class UIScreen;

struct ScreenEventArgs {
    UIScreen* Screen;  // may be none
};

/// The base of the full-size views over which windows open. At most one is current. A screen that reads the gamepad
/// must add itself as an input processor when it is enabled.
class UIScreen : public engine::Component, public IInputProcessor, public IBackButtonHandler {
public:
    /// Raised when the old screen is hidden and the new one is shown, but before the new one's OnOpened.
    static inline engine::Event<const ScreenEventArgs&> CurrentScreenChanged;

    static UIScreen* CurrentScreen() { return _currentScreen.Get(); }
    /// Hides the old screen, shows the new one and raises the event, also when it is the same screen.
    static void SetCurrentScreen(UIScreen* screen);
    /// Empty while no screen is current.
    static std::string_view CurrentScreenId();

    const std::string& Id() const { return Object().Name; }

    void Open();
    /// Closes the screen without an event; no screen is current then.
    void Close();

    void OnBackButtonPressed(BackButtonEventArgs&) override {}
    bool ProcessInput() override { return false; }

protected:
    virtual void OnOpened() {}

private:
    static inline engine::Ref<UIScreen> _currentScreen;
};

}  // namespace UI
