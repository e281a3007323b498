#pragma once

#include "ui/framework/windows/UIWindow.h"

namespace UI {

/// Tells that the server has another version of the game, which may be older or newer. The only button opens the
/// store's page and ends the game.
class UpdateRequiredWindow : public UIWindow {
public:
    static UpdateRequiredWindow& Show();

    void OnOkClicked();
    void OnBackButtonPressed(BackButtonEventArgs& args) override { args.IsHandled = true; }

    template <class V> static void Fields(V& v) {
        UIWindow::Fields(v);
        v("OnOkClicked", &UpdateRequiredWindow::OnOkClicked);
    }

protected:
    void OnEnable() override;
    void OnDisable() override;
};

}  // namespace UI
