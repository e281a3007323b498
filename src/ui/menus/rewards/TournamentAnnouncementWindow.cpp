#include "ui/menus/rewards/TournamentAnnouncementWindow.h"

#include <cmath>

#include "core/runtime/IBugReportService.h"
#include "core/session/Grid.h"
#include "core/text/LocalizationManager.h"
#include "data/catalogue/TournamentsData.h"
#include "engine/ui/files/LayoutClass.h"
#include "profile/controller/PlayerController.h"
#include "ui/competition/league/LeagueWindow.h"
#include "ui/framework/blocking/GuardedAction.h"
#include "ui/menus/dialogs/NotEnoughCoinsWindow.h"

namespace UI {

const engine::LayoutClass<TournamentAnnouncementWindow> announcementWindowClass{"TournamentAnnouncementWindow"};

TournamentAnnouncementWindow& TournamentAnnouncementWindow::Show(
    std::shared_ptr<::Data::Notifications::TournamentAnnouncementNotification> notification) {
    return OpenWith<TournamentAnnouncementWindow>("TournamentAnnouncementWindow", std::move(notification),
                                                  "tournamentAnnouncementWindow != null");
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

void TournamentAnnouncementWindow::RemoveNotificationAndUpdateData() const {
    RemoveNotification();
    Grid::PLC->Hints().AnnouncedStartedTournaments.insert(Data().ScheduleRecord->Id);
    Grid::PLC->SaveChangedHints();
}

}  // namespace UI
