#pragma once

#include "engine/ui/controls/Toggle.h"
#include "engine/ui/graphics/Text.h"
#include "profile/notifications/Notifications.h"
#include "ui/menus/notifications/NotificationWindow.h"

// The notification windows that only tell something, and have a single answer.
namespace UI::Notifications {

/// A letter from those who run the server.
class TextMessageNotificationWindow : public NotificationWindow<TextMessageNotification> {
public:
    static TextMessageNotificationWindow& Show(std::shared_ptr<TextMessageNotification> record);

    template <class V> static void Fields(V& v) {
        NotificationWindow::Fields(v);
        v("_textLabel", &TextMessageNotificationWindow::_textLabel);
    }

private:
    void OnSetData() override { _textLabel->Set(engine::Text::Foreign(Data().Text)); }

    engine::Ref<engine::Text> _textLabel;
};

class KickedNotificationWindow : public NotificationWindow<::Data::Notifications::KickedNotification> {
public:
    static KickedNotificationWindow& Show(std::shared_ptr<::Data::Notifications::KickedNotification> record);
};

class BetaTestGiftWindow : public NotificationWindow<::Data::Notifications::BetaTestGiftNotification> {
public:
    static BetaTestGiftWindow& Show(std::shared_ptr<::Data::Notifications::BetaTestGiftNotification> record);
};

/// Suggests keeping the career in the platform's saved game.
class EnableCloudStorageWindow : public NotificationWindow<::Data::Notifications::EnableCloudStorageNotification> {
public:
    static EnableCloudStorageWindow& Show(
        std::shared_ptr<::Data::Notifications::EnableCloudStorageNotification> record);

    template <class V> static void Fields(V& v) {
        NotificationWindow::Fields(v);
        v("_dontDisplayAgainToggle", &EnableCloudStorageWindow::_dontDisplayAgainToggle);
    }

private:
    void OnSetData() override { _dontDisplayAgainToggle->Set(false); }
    void OnClosed() override;

    engine::Ref<engine::Toggle> _dontDisplayAgainToggle;
};

}  // namespace UI::Notifications
