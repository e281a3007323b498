#include "competition/clan/MembershipTasks.h"
#include "competition/league/LeagueTasks.h"
#include "competition/players/GetAgentResultsTask.h"
#include "competition/quickmatch/QuickMatchTasks.h"
#include "competition/tournament/TournamentTasks.h"
#include "competition/tournament/Tournaments.h"
#include "core/runtime/AutobugAssertation.h"
#include "profile/controller/PlayerController.h"
#include "profile/notifications/NotificationManager.h"

// The ways into leagues, tournaments and clubs. Their tasks are in src/competition.

PlayerController::Task PlayerController::StartQuickMatchAsync(std::shared_ptr<MatchInfo> matchInfo) {
    AutobugAssertation::IsNotNull(matchInfo, "matchInfo != null");
    return Networking::StartTask<StartQuickMatchTask>(*this, std::move(matchInfo));
}

PlayerController::Task PlayerController::StartTournamentMatchAsync(std::shared_ptr<MatchInfo> matchInfo,
                                                                   const LeagueFixtures& fixture) {
    return Networking::StartTask<Player::StartTournamentMatchTask>(*this, std::move(matchInfo), fixture);
}

PlayerController::Task PlayerController::ResetLeagueAsync() {
    return Networking::StartTask<ResetLeagueTask>(*this);
}

Networking::NetworkTaskPtr<std::optional<Data::AgentResult>> PlayerController::GetAgentResultAsync() {
    return Networking::StartTask<GetAgentResultsTask>(*this);
}

PlayerController::Task PlayerController::JoinTournamentAsync(const Data::TournamentScheduleRecord& tournament) {
    return Networking::StartTask<Player::JoinTournamentTask>(*this, tournament);
}

Networking::NetworkTaskPtr<Data::PlayerTournamentsData> PlayerController::UpdateTournamentAsync() {
    if (!_updateTournamentTask || _updateTournamentTask->IsCompleted())
        _updateTournamentTask = Networking::StartTask<Player::UpdateTournamentTask>(*this);
    return _updateTournamentTask;
}

const Data::TournamentScheduleRecord* PlayerController::CheckTournamentAnnouncements(std::int64_t now) const {
    return NotificationManager::HasNotifications() ? nullptr : Tournaments::FindUnannounced(*PlayerData, now);
}

Networking::NetworkTaskPtr<std::shared_ptr<Data::ClanInfo>> PlayerController::CreateClanAsync(std::string_view clanName,
                                                                                              std::string description,
                                                                                              std::int32_t minRating) {
    return Networking::StartTask<CreateClanTask>(*this, clanName, std::move(description), minRating);
}

Networking::NetworkTaskPtr<Data::ClanMembershipRequest> PlayerController::JoinClanAsync(
    std::shared_ptr<Data::ClanInfo> clan) {
    return Networking::StartTask<JoinClanTask>(*this, std::move(clan));
}

PlayerController::Task PlayerController::LeaveClanAsync() {
    return Networking::StartTask<LeaveClanTask>(*this);
}

PlayerController::Task PlayerController::ExpandClanAsync() {
    AutobugAssertation::IsNotNull(PlayerData->ClanInfo, "PlayerData.ClanInfo != null");
    const auto clan = std::make_shared<Data::ClanInfo>(*PlayerData->ClanInfo);
    return Networking::StartTask<PurchaeClanPlaceTask>(*this, clan, /*join*/ false);
}

PlayerController::Task PlayerController::ExpandAndJoinClanAsync(std::shared_ptr<Data::ClanInfo> clan) {
    return Networking::StartTask<PurchaeClanPlaceTask>(*this, std::move(clan), /*join*/ true);
}

PlayerController::Task PlayerController::ChangeLocationAsync(ClubTypes clubType) {
    const Data::LocationInfo* location = GameConfig::GetClub(clubType);
    AutobugAssertation::IsNotNull(location, "location != null");
    return Networking::StartTask<ChangeLocationTask>(*this, *location);
}
