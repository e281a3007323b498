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

/// The base of the full-size views over which windows open. At most one is current. One that reads the gamepad adds
/// itself as an input processor when it is enabled.
class UIScreen : public engine::Component, public IInputProcessor, public IBackButtonHandler {
public:
    /// The old screen is hidden by then and the new one shown, but its OnOpened has not run.
    static inline engine::Event<const ScreenEventArgs&> CurrentScreenChanged;

    static UIScreen* CurrentScreen() { return _currentScreen.Get(); }
    /// Hides, shows and tells also when it is the same screen again.
    static void SetCurrentScreen(UIScreen* screen);
    /// Empty while no screen is current.
    static std::string_view CurrentScreenId();

    const std::string& Id() const { return Object().Name; }

    void Open();
    /// Leaves no screen current, and tells nobody.
    void Close();

    void OnBackButtonPressed(BackButtonEventArgs&) override {}
    bool ProcessInput() override { return false; }

protected:
    virtual void OnOpened() {}

private:
    static inline engine::Ref<UIScreen> _currentScreen;
};

}  // namespace UI
