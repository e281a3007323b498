#include "ui/menus/offers/RateWindows.h"

#include "core/session/Grid.h"
#include "core/text/LocalizationManager.h"
#include "data/catalogue/GameConfig.h"
#include "engine/ui/files/LayoutClass.h"
#include "match/input/gamepad/JoystickInputController.h"
#include "profile/controller/PlayerController.h"
#include "services/analytics/AnalyticsHelper.h"
#include "ui/menus/services/Links.h"

namespace UI::Notifications {

namespace {

using Collections::LikeAnswer;
using Collections::RateData;
using Utilities::AnalyticsHelper;
using Utilities::RateAnswer;

const engine::LayoutClass<RateNotificationWindow> rateNotificationWindowClass{"RateNotificationWindow"};
const engine::LayoutClass<AdvancedRateWindow> advancedRateWindowClass{"AdvancedRateWindow"};

}  // namespace

RateNotificationWindow& RateNotificationWindow::Show(std::shared_ptr<::Data::Notifications::RateNotification> record) {
    return OpenWith<RateNotificationWindow>("RateNotificationWindow", std::move(record),
                                            "RateNotificationWindow must be opened");
}

void RateNotificationWindow::OnSetData() {
    _feedbackField->Set("");
    ShowStep(_question, "rate.message.question");
}

void RateNotificationWindow::ShowStep(const engine::Ref<engine::SceneObject>& step, std::string_view messageKey) const {
    _messageLabel->Set(LocalizationManager::Text(messageKey));
    for (const auto& other : {_question, _rating, _feedback}) other->SetActive(other == step);
}

void RateNotificationWindow::Record(LikeAnswer answer, std::int32_t RateData::*counter) const {
    AnalyticsHelper::Like(answer);
    RateData& answers = Grid::PLC->Hints().RateData;
    ++(answers.*counter);
    answers.LastAnswer = answer;
    Grid::PLC->Hints().IsDirty = true;
}

void RateNotificationWindow::OnLikeClicked() {
    Record(LikeAnswer::Like, &RateData::LikesCount);
    ShowStep(_rating, "rate.message.rate.googleplay");
    Grid::PLC->DontAskToRate();
}

void RateNotificationWindow::OnDislikeClicked() {
    Record(LikeAnswer::Dislike, &RateData::DislikesCount);
    ShowStep(_feedback, "rate.message.feedback");
}

void RateNotificationWindow::OnNotSureClicked() {
    Record(LikeAnswer::NotSure, &RateData::NotSureCount);
    Grid::PLC->RemindToRateLater(MatchesAfterNotSure);
    OnOkClicked();
}

void RateNotificationWindow::OnRateNowClicked() {
    AnalyticsHelper::Rate(RateAnswer::Rate);
    OnOkClicked();
    Grid::PLC->DontAskToRate();
    Links::Open(GameConfig::RateUrl());
}

void RateNotificationWindow::OnRemindLaterClicked() {
    AnalyticsHelper::Rate(RateAnswer::Later);
    OnNotNowClicked();
}

void RateNotificationWindow::OnDontAskClicked() {
    AnalyticsHelper::Rate(RateAnswer::Never);
    Grid::PLC->DontAskToRate();
    OnOkClicked();
}

void RateNotificationWindow::OnNotNowClicked() {
    Grid::PLC->RemindToRateLater(MatchesAfterLater);
    OnOkClicked();
}

void RateNotificationWindow::OnSubmitClicked() {
    Grid::PLC->SendSupportMessageAsync(_feedbackField->Get(), "DoNotLike", nullptr);
    Grid::PLC->DontAskToRate();
    OnOkClicked();
}

void RateNotificationWindow::OnClosed() {
    Grid::PLC->SaveHintsData();
}

bool RateNotificationWindow::ProcessInput() {
    return JoystickInputController::IsKeyDown(GamepadKey::Start);
}

AdvancedRateWindow& AdvancedRateWindow::Show(std::shared_ptr<::Data::Notifications::AdvancedRateNotification> record) {
    return OpenWith<AdvancedRateWindow>("AdvancedRateWindow", std::move(record), "advancedRateWindow != null");
}

void AdvancedRateWindow::OnRateClicked() {
    OnOkClicked();
    Grid::PLC->Hints().IsAdvancedRateComplete = true;
    Grid::PLC->SaveChangedHints();
    AnalyticsHelper::AdvancedRate(1);
    Links::Open(GameConfig::RateUrl());
}

void AdvancedRateWindow::OnLaterClicked() {
    OnOkClicked();
    AnalyticsHelper::AdvancedRate(0);
}

}  // namespace UI::Notifications
