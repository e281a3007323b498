#include "data/competition/TournamentsStats.h"

#include "data/catalogue/TournamentsData.h"

namespace Data {

TournamentsStats::TournamentsStats(const engine::Json& rawTournaments) {
    for (const auto& [id, cups] : rawTournaments.Members()) {
        Entry(ConvertTournamentId(id)) = cups.As<TournamentCups>();
    }
}

std::string TournamentsStats::ConvertTournamentId(const std::string& savedTournamentId) {
    constexpr std::pair<std::string_view, std::string_view> editions[] = {
        {"paris", "paris201810"},       {"chengdu", "chengdu201809"},
        {"tokyo", "tokyo201810"},       {"stpetersburg", "stpetersburg201809"},
        {"shanghai", "shanghai201810"}, {"stockholm", "stockholm201810"},
        {"usatournament", "usa201808"}, {"vienna", "vienna201810"}};
    for (const auto& [saved, scheduled] : editions) {
        if (saved == savedTournamentId) return std::string(scheduled);
    }
    return savedTournamentId;
}

std::int32_t TournamentsStats::TotalGoldCups() const {
    std::int32_t total = 0;
    for (const auto& [id, cups] : _cups) total += cups.GoldCups;
    return total;
}

TournamentCups& TournamentsStats::GetStatsForTournament(const TournamentScheduleRecord& record) {
    return Entry(record.Id);
}

TournamentCups& TournamentsStats::Entry(const std::string& id) {
    for (auto& [knownId, cups] : _cups) {
        if (knownId == id) return cups;
    }
    return _cups.emplace_back(id, TournamentCups{}).second;
}

}  // namespace Data
