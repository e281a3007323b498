#pragma once

#include "data/profile/HintsData.h"
#include "engine/ui/controls/InputField.h"
#include "engine/ui/graphics/Text.h"
#include "profile/notifications/Notifications.h"
#include "ui/menus/notifications/NotificationWindow.h"

// The two requests to rate the game. The player's answer decides whether they are ever shown again.
namespace UI::Notifications {

/// Asks first whether the player likes the game. Whoever does is led to its page in the store, and whoever does not is
/// asked what is wrong.
class RateNotificationWindow : public NotificationWindow<::Data::Notifications::RateNotification> {
public:
    static RateNotificationWindow& Show(std::shared_ptr<::Data::Notifications::RateNotification> record);

    void OnLikeClicked();
    void OnDislikeClicked();
    void OnNotSureClicked();

    void OnRateNowClicked();
    void OnRemindLaterClicked();
    void OnDontAskClicked();

    void OnNotNowClicked();
    void OnSubmitClicked();

    /// Keeps the gamepad's menu key from opening the main menu.
    bool ProcessInput() override;

    template <class V> static void Fields(V& v) {
        NotificationWindow::Fields(v);
        v("_messageLabel", &RateNotificationWindow::_messageLabel);
        v("_question", &RateNotificationWindow::_question);
        v("_rating", &RateNotificationWindow::_rating);
        v("_feedback", &RateNotificationWindow::_feedback);
        v("_feedbackField", &RateNotificationWindow::_feedbackField);
        v("OnLikeClicked", &RateNotificationWindow::OnLikeClicked);
        v("OnDislikeClicked", &RateNotificationWindow::OnDislikeClicked);
        v("OnNotSureClicked", &RateNotificationWindow::OnNotSureClicked);
        v("OnRateNowClicked", &RateNotificationWindow::OnRateNowClicked);
        v("OnRemindLaterClicked", &RateNotificationWindow::OnRemindLaterClicked);
        v("OnDontAskClicked", &RateNotificationWindow::OnDontAskClicked);
        v("OnNotNowClicked", &RateNotificationWindow::OnNotNowClicked);
        v("OnSubmitClicked", &RateNotificationWindow::OnSubmitClicked);
    }

private:
    static constexpr std::int32_t MatchesAfterNotSure = 10, MatchesAfterLater = 20;

    void OnSetData() override;
    void OnClosed() override;
    void Record(Collections::LikeAnswer answer, std::int32_t Collections::RateData::*counter) const;
    /// Shows the message, and the group of controls that belongs to it.
    void ShowStep(const engine::Ref<engine::SceneObject>& step, std::string_view messageKey) const;

    engine::Ref<engine::Text> _messageLabel;
    engine::Ref<engine::SceneObject> _question, _rating, _feedback;
    engine::Ref<engine::InputField> _feedbackField;
};

/// Asks once more after many matches. A player who rates the game is not asked again.
class AdvancedRateWindow : public NotificationWindow<::Data::Notifications::AdvancedRateNotification> {
public:
    static AdvancedRateWindow& Show(std::shared_ptr<::Data::Notifications::AdvancedRateNotification> record);

    void OnRateClicked();
    void OnLaterClicked();

    template <class V> static void Fields(V& v) {
        NotificationWindow::Fields(v);
        v("OnRateClicked", &AdvancedRateWindow::OnRateClicked);
        v("OnLaterClicked", &AdvancedRateWindow::OnLaterClicked);
    }
};

}  // namespace UI::Notifications
