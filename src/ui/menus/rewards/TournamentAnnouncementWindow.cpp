#include "ui/menus/rewards/TournamentAnnouncementWindow.h"

#include <cmath>

#include "core/runtime/IBugReportService.h"
#include "core/session/Grid.h"
#include "core/text/LocalizationManager.h"
#include "data/catalogue/GameData.h"
#include "engine/ui/files/LayoutClass.h"
#include "profile/controller/PlayerController.h"
#include "profile/notifications/NotificationManager.h"
#include "profile/offers/UnspentPoints.h"
#include "ui/competition/league/LeagueWindow.h"
#include "ui/framework/blocking/GuardedAction.h"
#include "ui/framework/navigation/HastyKeys.h"
#include "ui/framework/texts/Figures.h"
#include "ui/framework/windows/WindowWaits.h"
#include "ui/menus/badges/BadgeController.h"
#include "ui/menus/dialogs/NotEnoughCoinsWindow.h"
#include "ui/player/window/PlayerWindow.h"

namespace UI {

namespace {

/// The invitation is still unanswered, so it comes again afterwards.
engine::Routine SpendSkillPoints() {
    const WaitForClosing closing(Player::PlayerWindow::Show());
    co_await closing;
    NotificationManager::ShowNotifications();
}

}  // namespace

const engine::LayoutClass<TournamentAnnouncementWindow> announcementWindowClass{"TournamentAnnouncementWindow"};

TournamentAnnouncementWindow& TournamentAnnouncementWindow::Show(
    std::shared_ptr<::Data::Notifications::TournamentAnnouncementNotification> notification) {
    auto& window = OpenWith<TournamentAnnouncementWindow>("TournamentAnnouncementWindow", std::move(notification),
                                                          "tournamentAnnouncementWindow != null");
    window.Object().GetOrAdd<HastyKeys>().Hold();
    return window;
}

int TournamentAnnouncementWindow::DaysLeft(std::int64_t milliseconds) {
    constexpr float millisecondsPerDay = 86'400'000;
    return std::max(1, static_cast<int>(std::nearbyint(static_cast<float>(milliseconds) / millisecondsPerDay)));
}

void TournamentAnnouncementWindow::OnSetData() {
    const ::Data::TournamentScheduleRecord& schedule = *Data().ScheduleRecord;
    const ::Data::TournamentInfo& tournament = *schedule.Tournament;

    _indicator->SetActive(false);
    _joinPrice->SetPrice(tournament.Price);
    _tournamentNameText->Set(tournament.LocalizedName());
    _logo->Init(tournament, Grid::PLC->LeagueLevel());
    _firstPlaceReward->SetData(tournament.GetRewardForPosition(1, /*isFreeToPlay*/ false));
    _secondPlaceReward->SetData(tournament.GetRewardForPosition(2, /*isFreeToPlay*/ false));
    const std::int32_t points = Badges::BadgeController::GetSkillPointsToSpend();
    _skillPoints->SetActive(points >= Hints::UnspentPoints::Many);
    _skillPointsText->Set(Figures::Count(points));

    if (schedule.Id == Grid::Data().Tournaments.QuickEasy()->Id) {  // the player's first, which never closes
        _messageText->Set(
            LocalizationManager::Format("tournaments.announcement.open.format", tournament.LocalizedName()));
        return;
    }
    if (schedule.EndTime == ::Data::TournamentScheduleRecord::Never)
        Grid::BugReporter->SendAutoReport(engine::Format("Announced tournament '{0}' has no end time", tournament.Id));
    const int days = DaysLeft(schedule.EndTime - PlayerController::ServerTime());
    _messageText->Set(LocalizationManager::Format("tournaments.announcement.started.format", tournament.LocalizedName(),
                                                  days, LocalizationManager::Count("days", days)));
}

void TournamentAnnouncementWindow::OnJoinClicked() {
    const ::Data::TournamentScheduleRecord& schedule = *Data().ScheduleRecord;
    if (!Grid::PLC->CanPay(schedule.Tournament->Price)) {
        NotEnoughCoinsWindow::Show(schedule.Tournament->Price);
        return;
    }

    GuardedAction::Run("Join tournament", _indicator, Grid::PLC->JoinTournamentAsync(schedule), [this] {
        RemoveNotificationAndUpdateData();
        League::LeagueWindow::Show();
    });
}

void TournamentAnnouncementWindow::OnLaterClicked() {
    RemoveNotificationAndUpdateData();
    Close();
}

void TournamentAnnouncementWindow::OnSpendClicked() {
    engine::Runner::Start(SpendSkillPoints());
}

void TournamentAnnouncementWindow::RemoveNotificationAndUpdateData() const {
    RemoveNotification();
    Grid::PLC->Hints().AnnouncedStartedTournaments.insert(Data().ScheduleRecord->Id);
    Grid::PLC->SaveChangedHints();
}

}  // namespace UI
