#pragma once

#include "engine/ui/controls/Toggle.h"
#include "engine/ui/files/LayoutClass.h"
#include "ui/framework/windows/UIWindow.h"

/// Connects the toggle beside it with one window of the main menu: window="league". The toggle is on while the window
/// is open, whoever opens or closes it. The friends' toggle hides itself where there is no social network.
class MainMenuToggle : public engine::Component {
public:
    /// The menu's window that was opened last. It may have closed since: ask it.
    static inline engine::Ref<UIWindow> ActiveWindow;

    /// Runs `open` at once, or, if a window of the menu is open, when that has closed. Returns false if that window
    /// refuses to close now.
    static bool AfterActiveWindow(std::function<void()> open);

    /// Called by the main screen, because a toggle of the closed menu is not enabled, but must notice its window too.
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
    engine::Ref<UIWindow> _window;  // set while the window is open
    bool _isInitialized = false;
};
