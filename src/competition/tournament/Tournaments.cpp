#include "competition/tournament/Tournaments.h"

#include "backend/messages/GetUserDataResponse.h"
#include "data/catalogue/GameConfig.h"
#include "data/rules/Competitions.h"
#include "engine/base/Exception.h"
#include "engine/base/Format.h"

namespace Tournaments {
namespace {

Networking::Messages::GetUserDataResponse OpponentOf(const LeagueFixtures& round, std::span<const JsonPlayer> players) {
    for (const JsonPlayer& player : players) {
        if (player.UserData && player.UserData->ID == round.playerID_1)
            return {
                .UserData = player.UserData, .PrimaryACUrl = player.ACDataURL, .SecondaryACUrl = player.ACDataSecURL};
    }
    throw engine::Exception(engine::Format("The tournament lacks the opponent '{0}'", round.playerID_1));
}

}  // namespace

Data::PlayerTournamentsData ToTournamentData(const Data::JsonTournament& tournament) {
    const auto isPlayed = [](const LeagueFixtures& round) { return round.status == FixtureState::Played; };
    if (std::ranges::all_of(tournament.Fixtures, isPlayed)) return {};

    Data::PlayerTournamentsData entry{tournament.ID, tournament.EndTime, tournament.Fixtures};
    std::int32_t day = 0;
    for (LeagueFixtures& round : entry.Fixtures) {
        round.TopPlayer =
            std::make_shared<Networking::Messages::GetUserDataResponse>(OpponentOf(round, tournament.Players));
        round.day = ++day;
    }
    return entry;
}

const Data::TournamentScheduleRecord* FindUnannounced(const PlayerData& player, std::int64_t now) {
    if (!PlayerDataUtility::IsJoinTournamentUnlocked(player) || PlayerDataUtility::IsJoinedTournament(player))
        return nullptr;

    for (const Data::TournamentScheduleRecord& record : GameConfig::TournamentsSchedule()) {
        const bool isRunning = record.StartTime > 0 && record.StartTime <= now && now < record.EndTime;
        if (isRunning && !player.Hints.AnnouncedStartedTournaments.contains(record.Id)) return &record;
    }
    return nullptr;
}

}  // namespace Tournaments
