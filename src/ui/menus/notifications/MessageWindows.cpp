#include "ui/menus/notifications/MessageWindows.h"

#include "engine/ui/files/LayoutClass.h"
#include "profile/offers/HintRules.h"

namespace UI::Notifications {

const engine::LayoutClass<TextMessageNotificationWindow> textMessageWindowClass{"TextMessageNotificationWindow"};
const engine::LayoutClass<KickedNotificationWindow> kickedWindowClass{"KickedNotificationWindow"};
const engine::LayoutClass<BetaTestGiftWindow> betaTestGiftWindowClass{"BetaTestGiftWindow"};
const engine::LayoutClass<EnableCloudStorageWindow> enableCloudStorageWindowClass{"EnableCloudStorageWindow"};

TextMessageNotificationWindow& TextMessageNotificationWindow::Show(std::shared_ptr<TextMessageNotification> record) {
    return OpenWith<TextMessageNotificationWindow>("TextMessageNotificationWindow", std::move(record),
                                                   "Cannot open TextMessageNotificationWindow");
}

KickedNotificationWindow& KickedNotificationWindow::Show(
    std::shared_ptr<::Data::Notifications::KickedNotification> record) {
    return OpenWith<KickedNotificationWindow>("KickedNotificationWindow", std::move(record));
}

BetaTestGiftWindow& BetaTestGiftWindow::Show(std::shared_ptr<::Data::Notifications::BetaTestGiftNotification> record) {
    return OpenWith<BetaTestGiftWindow>("BetaTestGiftWindow", std::move(record));
}

EnableCloudStorageWindow& EnableCloudStorageWindow::Show(
    std::shared_ptr<::Data::Notifications::EnableCloudStorageNotification> record) {
    return OpenWith<EnableCloudStorageWindow>("EnableCloudStorageWindow", std::move(record));
}

void EnableCloudStorageWindow::OnClosed() {
    if (_dontDisplayAgainToggle->IsOn()) Hints::HintRules::EnableCloudStorage->DontDisplayAgain();
}

}  // namespace UI::Notifications
