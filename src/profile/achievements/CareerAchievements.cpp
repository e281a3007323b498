#include "profile/achievements/CareerAchievements.h"

#include "core/runtime/AutobugAssertation.h"
#include "core/session/Grid.h"
#include "data/catalogue/GameConfig.h"
#include "data/catalogue/GameData.h"
#include "profile/controller/PlayerController.h"
#include "profile/notifications/NotificationManager.h"
#include "profile/notifications/Notifications.h"

namespace Achievements {

void ReachPlayerParametrsAchievement::RestoreProgress(PlayerData& playerData) {
    OnReached(PlayerParametrCategories::Level, playerData.PlayerCharacterParams.Level);
    OnReached(PlayerParametrCategories::EloRaiting, playerData.EloRating);
}

void ReachPlayerParametrsAchievement::Subscribe(engine::Connections& whileTracking) {
    whileTracking += PlayerController::EloRatingChanged.Connect(
        [this](int rating) { OnReached(PlayerParametrCategories::EloRaiting, rating); });
    whileTracking += NotificationManager::NotificationReceived.Connect([this](const NotificationPtr& record, bool) {
        if (const auto* levelUp = record->As<Data::Notifications::LevelUpNotification>())
            OnReached(PlayerParametrCategories::Level, levelUp->Level);
    });
}

void ReachPlayerParametrsAchievement::OnReached(PlayerParametrCategories category, std::int32_t value) {
    if (category == _targetParametrCategory) UpdateAchievementProgress(value);
}

void CompleteCompetitionAchievement::RestoreProgress(PlayerData& playerData) {
    if (_targetCompetitionType == CompetitionType::League) UpdateAchievementProgress(CountLeagues(playerData));
    if (_targetCompetitionType == CompetitionType::Tournament)
        UpdateAchievementProgress(CountTournamentCups(playerData.Statistics.Tournaments));
}

std::int32_t CompleteCompetitionAchievement::CountTournamentCups(Data::TournamentsStats& cups) const {
    if (!_useTournamentDifficulty) return cups.TotalGoldCups();

    const Data::TournamentsData& tournaments = Grid::Data().Tournaments;
    const Data::TournamentScheduleRecord* quick = nullptr;
    if (_tournamentDifficulty == Data::TournamentDifficulty::Easy) quick = tournaments.QuickEasy();
    if (_tournamentDifficulty == Data::TournamentDifficulty::Normal) quick = tournaments.QuickNormal();
    if (_tournamentDifficulty == Data::TournamentDifficulty::Hard) quick = tournaments.QuickHard();
    return quick ? cups.GetStatsForTournament(*quick).GoldCups : 0;
}

std::int32_t CompleteCompetitionAchievement::CountLeagues(const PlayerData& playerData) const {
    if (_useTargetLevel) return _isOnlyReach && playerData.LeagueLevel >= _targetLevel ? 1 : 0;

    const Data::PlayerStatistics& statistics = playerData.Statistics;
    return (AcceptsPlace(1) ? statistics.TotalGoldCups : 0) + (AcceptsPlace(2) ? statistics.TotalSilverCups : 0) +
           (AcceptsPlace(3) ? statistics.TotalBronzeCups : 0);
}

void CompleteCompetitionAchievement::Subscribe(engine::Connections& whileTracking) {
    whileTracking +=
        PlayerController::LeagueComplete.Connect([this](const PlayerController::LeagueCompleteEventArgs& league) {
            OnFinish(CompetitionFinish::Of(league.Statistics));
        });
    whileTracking += PlayerController::TournamentComplete.Connect(
        [this](const PlayerController::TournamentCompleteEventArgs& tournament) {
            OnFinish(CompetitionFinish::Of(tournament.Statistics));
        });
}

void CompleteCompetitionAchievement::OnFinish(const CompetitionFinish& finish) {
    if (Accepts(finish)) IncAchievementProgress();
}

CompetitionFinish CompetitionFinish::Of(const Data::LeagueResult& result) {
    return {CompetitionType::League, result.Place, result.Level, result.Reward.Level, Data::TournamentDifficulty::Easy};
}

CompetitionFinish CompetitionFinish::Of(const Data::TournamentResult& result) {
    const Data::TournamentScheduleRecord* scheduled = GameConfig::FindScheduledTournament(result.ScheduledTournamentId);
    if (!scheduled) return {};

    AutobugAssertation::IsNotNull(scheduled->Tournament, "Tournament should be assigned in schedule");
    return {CompetitionType::Tournament, result.Position, result.Level, result.Level,
            scheduled->Tournament->Difficulty};
}

bool CompetitionGoal::Accepts(const CompetitionFinish& finish) const {
    if (finish.Type == CompetitionType::None || finish.Type != _targetCompetitionType) return false;
    if (_useTargetLevel && _targetLevel != (_isOnlyReach ? finish.PromotionLevel : finish.Level)) return false;
    return AcceptsPlace(finish.Place) && (!_useTournamentDifficulty || finish.Difficulty == _tournamentDifficulty);
}

bool CompetitionGoal::AcceptsPlace(std::int32_t place) const {
    return !_useTargetPosition || std::ranges::count(_targetPositions, place) > 0;
}

}  // namespace Achievements
