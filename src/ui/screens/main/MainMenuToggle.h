#pragma once

#include "engine/ui/controls/Toggle.h"
#include "engine/ui/files/LayoutClass.h"
#include "ui/framework/windows/UIWindow.h"

/// Makes the toggle beside it stand for one window of the main menu: window="league". The toggle follows the window,
/// whoever opens or closes that. The friends' toggle hides itself where there is no social network.
class MainMenuToggle : public engine::Component {
public:
    /// The menu's window that was shown last; ask whether it is still open.
    static inline engine::Ref<UIWindow> ActiveWindow;

    /// Runs `open` at once, or when the menu's window that is open has closed. False if that refuses for now.
    static bool AfterActiveWindow(std::function<void()> open);

    /// The main screen calls it, because a toggle in the closed menu must hear of its window too.
    void Initialize();

    engine::Toggle& Toggle() const { return *engine::Ref(Object().Get<engine::Toggle>()); }
    ::WindowType WindowType() const { return _windowType; }

    template <class V> static void Fields(V& v) { v("window", &MainMenuToggle::_windowType); }

private:
    void OnToggled(bool isOn);
    void OpenAssociatedWindow();
    void OnWindowShown(const UI::WindowEventArgs& shown);
    void OnWindowClosed(const UI::WindowEventArgs& closed);
    void FollowWindow() const;

    ::WindowType _windowType = ::WindowType::None;
    engine::Ref<UIWindow> _window;  // while it is open
    bool _isInitialized = false;
};
