#pragma once

#include "ui/framework/windows/UIWindow.h"

namespace UI {

/// The server wants a newer version. The only way on is to the store's page, which ends the game.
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
