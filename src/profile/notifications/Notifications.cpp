#include "profile/notifications/Notifications.h"

#include "core/session/Grid.h"
#include "data/catalogue/GameConfig.h"
#include "profile/controller/PlayerController.h"
#include "profile/notifications/NotificationManager.h"

bool TextMessageNotification::CheckEquality(const Notification& other) const {
    const auto* text = other.As<TextMessageNotification>();
    return text && text->Text == Text;
}

bool LeagueEndedNotification::CheckEquality(const Notification& other) const {
    const auto* leagueEnd = other.As<LeagueEndedNotification>();
    return leagueEnd && leagueEnd->Statistics.Level == Statistics.Level &&
           leagueEnd->Statistics.FirstDayUS == Statistics.FirstDayUS;
}

namespace Data::Notifications {

UIWindow* TournamentEndedNotification::ShowWindow() {
    Grid::PLC->LastTournamentEndedNotification = nullptr;
    if (!IsDebugNotification) Grid::PLC->AcceptReward(Reward, "Tournament");
    return nullptr;
}

bool TournamentAnnouncementNotification::CheckEquality(const Notification& other) const {
    const auto* announcement = other.As<TournamentAnnouncementNotification>();
    return announcement && announcement->ScheduleRecord == ScheduleRecord;
}

UIWindow* TournamentAnnouncementNotification::ShowWindow() {
    if (Grid::PLC->PlayerData->Tournaments.CurrentTournament == ScheduleRecord->Id) {
        NotificationManager::RemoveNotification(shared_from_this());
        return nullptr;
    }
    return nullptr;
}

bool LevelUpNotification::CheckEquality(const Notification& other) const {
    const auto* levelUp = other.As<LevelUpNotification>();
    return levelUp && levelUp->Level == Level;
}

bool PromotionNotification::CheckEquality(const Notification& other) const {
    const auto* promotion = other.As<PromotionNotification>();
    return promotion && promotion->LeagueLevel == LeagueLevel;
}

}  // namespace Data::Notifications
