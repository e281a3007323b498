#include "ui/competition/league/HistoryRecord.h"

#include "data/catalogue/GameConfig.h"
#include "data/profile/PlayerData.h"

namespace Data {

std::vector<HistoryRecord> HistoryRecord::AllOf(const PlayerData& player) {
    std::vector<HistoryRecord> history = LeaguesOf(player);
    for (const Data::TournamentResult& tournament : player.LastTournaments) {
        if (GameConfig::FindScheduledTournament(tournament.ScheduledTournamentId))
            history.push_back({.TournamentResult = tournament});
    }
    std::ranges::stable_sort(history, std::greater{}, &HistoryRecord::EndTime);
    return history;
}

std::vector<HistoryRecord> HistoryRecord::LeaguesOf(const PlayerData& player) {
    std::vector<HistoryRecord> leagues;
    for (const Data::LeagueResult& league : player.LastLeagues) leagues.push_back({.LeagueResult = league});
    std::ranges::stable_sort(leagues, std::greater{},
                             [](const auto& record) { return record.LeagueResult->FirstDayUS; });
    return leagues;
}

}  // namespace Data
