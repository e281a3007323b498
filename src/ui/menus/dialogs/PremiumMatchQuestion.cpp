#include "ui/menus/dialogs/PremiumMatchQuestion.h"

#include <algorithm>

#include "core/session/Grid.h"
#include "core/text/LocalizationManager.h"
#include "core/util/TimeUtility.h"
#include "profile/controller/PlayerController.h"
#include "ui/framework/windows/MessageBox.h"
#include "ui/menus/dialogs/NotEnoughCoinsWindow.h"

void UI::AskForPremiumCoin(Data::Price price, std::int64_t nextFreeMatch, std::function<void()> play) {
    if (!Grid::PLC->CanPay(price)) {
        NotEnoughCoinsWindow::Show(price);
        return;
    }
    const std::int64_t wait = std::max<std::int64_t>(0, nextFreeMatch - PlayerController::ServerTime());
    MessageBox::ShowWarning(
        LocalizationManager::Text("match.premiumcoin.title"),
        LocalizationManager::Format("match.premiumcoin.text", TimeUtility::MillisecondsToString(wait)), std::move(play),
        /*noCallback*/ nullptr);
}
