#pragma once

#include "ui/framework/windows/UIWindow.h"

namespace UI {

/// Tells that the server refuses this device. The only button ends the game.
class DeviceNotSupportedWindow : public UIWindow {
public:
    static void Show();

    void OnOkCicked();
    void OnBackButtonPressed(BackButtonEventArgs& args) override { args.IsHandled = true; }

    template <class V> static void Fields(V& v) {
        UIWindow::Fields(v);
        v("OnOkCicked", &DeviceNotSupportedWindow::OnOkCicked);
    }
};

}  // namespace UI
