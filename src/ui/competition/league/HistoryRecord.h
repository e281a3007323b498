#pragma once

#include <optional>
#include <vector>

#include "data/competition/LeagueResult.h"
#include "data/competition/TournamentResult.h"

struct PlayerData;

namespace Data {

/// A competition that the player has finished: exactly one of the two results is set.
struct HistoryRecord {
    std::optional<Data::LeagueResult> LeagueResult;
    std::optional<Data::TournamentResult> TournamentResult;

    /// Unix milliseconds.
    std::int64_t EndTime() const { return LeagueResult ? LeagueResult->EndTime() : TournamentResult->EndTime; }
    std::int32_t Place() const { return LeagueResult ? LeagueResult->Place : TournamentResult->Position; }

    /// The latest first, and without the tournaments that the catalogue no longer knows.
    static std::vector<HistoryRecord> AllOf(const PlayerData& player);
    /// The finished leagues alone; the one that began last comes first.
    static std::vector<HistoryRecord> LeaguesOf(const PlayerData& player);
};

}  // namespace Data
