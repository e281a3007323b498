#include "ui/player/window/ConfirmChangesWindow.h"

#include "engine/ui/files/LayoutClass.h"
#include "ui/framework/navigation/GamepadSelection.h"
#include "ui/framework/windows/UIManager.h"
#include "ui/menus/dialogs/NotEnoughCoinsWindow.h"

namespace UI::Player {

const engine::LayoutClass<ConfirmChangesWindow> confirmChangesWindowClass{"ConfirmChangesWindow"};

ConfirmChangesWindow& ConfirmChangesWindow::Show(Callback yesCallback, Callback noCallback, const TotalPrice& price) {
    auto& window = UIManager::Open<ConfirmChangesWindow>("ConfirmChangesWindow", /*closeOthers*/ false);
    window._yesCallback = std::move(yesCallback);
    window._noCallback = std::move(noCallback);
    window._price = price;
    window._priceView->SetPrice(price);
    const bool isFree = price.Prices().empty();  // Return must never press what costs
    window._yesButton->Object().Get<GamepadSelection>()->SelectByDefault = isFree;
    window._noButton->Object().Get<GamepadSelection>()->SelectByDefault = !isFree;
    return window;
}

void ConfirmChangesWindow::OnYesClicked() {
    if (const auto missing = _price.FindUnaffordable()) {
        NotEnoughCoinsWindow::Show(*missing);
    } else {
        Answer(_yesCallback);
    }
}

void ConfirmChangesWindow::Answer(Callback callback) {
    Close();
    callback();
}

}  // namespace UI::Player
