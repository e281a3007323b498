#pragma once

#include <functional>

#include "engine/ui/controls/Button.h"
#include "ui/framework/windows/UIWindow.h"
#include "ui/player/window/TotalPrice.h"

namespace UI::Player {

/// Asks about the changes on a page that the player leaves: yes applies them for their price, no drops them. The back
/// button returns to the page.
class ConfirmChangesWindow : public UIWindow {
public:
    using Callback = std::function<void()>;

    /// Shows the window, which closes before it runs the answer's callback.
    static ConfirmChangesWindow& Show(Callback yesCallback, Callback noCallback, const TotalPrice& price);

    engine::Button& YesButton() const { return *_yesButton; }
    engine::Button& NoButton() const { return *_noButton; }

    template <class V> static void Fields(V& v) {
        UIWindow::Fields(v);
        v("_yesButton", &ConfirmChangesWindow::_yesButton);
        v("_noButton", &ConfirmChangesWindow::_noButton);
        v("_price", &ConfirmChangesWindow::_priceView);
        v("OnYesClicked", &ConfirmChangesWindow::OnYesClicked);
        v("OnNoClicked", &ConfirmChangesWindow::OnNoClicked);
    }

private:
    void OnYesClicked();
    void OnNoClicked() { Answer(_noCallback); }
    /// Takes the callback by value, because the callback may show the window again, which replaces the stored ones.
    void Answer(Callback callback);

    engine::Ref<engine::Button> _yesButton, _noButton;
    engine::Ref<TotalPriceView> _priceView;
    Callback _yesCallback, _noCallback;
    TotalPrice _price;
};

}  // namespace UI::Player
