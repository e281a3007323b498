/*
 * Turns the counters of a player's matches into percentages and brings freshly read counters into
 * a range that can be added up. Win rates use the career counters, while the shares of net points,
 * aces and errors are summed over `LastMatches`. No result means that there was nothing to
 * measure.
 */
#include "data/profile/PlayerStatistics.h"

#include "engine/base/Fields.h"

#include <chrono>

namespace Data {

namespace {

std::optional<std::int32_t> Percent(std::int32_t part, std::int32_t whole) {
    if (whole == 0) return std::nullopt;
    // Widened before the multiplication, which would overflow 32 bits from 21,474,837 up. The
    // division cuts off: 2 of 3 gives 66.
    return static_cast<std::int32_t>(std::int64_t{part} * 100 / whole);
}

/// The player's `counter` in percent of the points that `side` won.
std::optional<std::int32_t> PercentOfPoints(const std::vector<LeagueFixtures>& matches,
                                            std::int32_t MatchSideData::*counter, MatchSideData MatchOutcome::*side) {
    if (matches.empty()) return std::nullopt;

    std::int32_t count = 0;
    std::int32_t points = 0;
    for (const LeagueFixtures& match : matches) {
        // The player is the bottom side of these matches, whichever side's points are the whole.
        count += match.Stats.BottomPlayer.*counter;
        points += (match.Stats.*side).Points;
    }
    // Matches without a single point give 0, since none is kept for having no matches.
    return Percent(count, points).value_or(0);
}

}  // namespace

void PlayerStatistics::OnDeserialized() {
    engine::ForEachField(*this, [](std::string_view, auto& field, auto) {
        constexpr std::int32_t FarBeyondAnyCareer = 4'000'000;
        // The type test passes over the 64-bit login time. Five counters at the upper limit add up
        // to 20,000,000, and even a hundred times that fits in 32 bits.
        if constexpr (std::is_same_v<decltype(field), std::int32_t&>) field = std::clamp(field, 0, FarBeyondAnyCareer);
        return false;
    });
}

std::int32_t PlayerStatistics::PlayedDays(std::int64_t serverTime) const {
    // Full spans of 24 hours, not calendar days: 36 hours give 1.
    return static_cast<std::int32_t>(std::chrono::milliseconds(serverTime - FirstLoginTimestamp) /
                                     std::chrono::days(1));
}

std::optional<std::int32_t> PlayerStatistics::WinRate() const {
    return Percent(RatedMatchesWon(), RatedMatchesPlayed());
}

std::optional<std::int32_t> PlayerStatistics::AgentWinrate() const {
    return Percent(MatchesWonAgentVsAgent, MatchesPlayedAgentVsAgent);
}

std::optional<std::int32_t> PlayerStatistics::HumanWinrate() const {
    return Percent(MatchesWonAgentVsHuman, MatchesPlayedAgentVsHuman);
}

std::optional<std::int32_t> PlayerStatistics::NetPointsPercent() const {
    return PercentOfPoints(LastMatches, &MatchSideData::NetPoints, &MatchOutcome::BottomPlayer);
}

std::optional<std::int32_t> PlayerStatistics::AcesPercent() const {
    return PercentOfPoints(LastMatches, &MatchSideData::Aces, &MatchOutcome::BottomPlayer);
}

std::optional<std::int32_t> PlayerStatistics::UnforcedErrorsPercent() const {
    // The points lost are those that the other side won: 6 errors against its 24 points give 25.
    return PercentOfPoints(LastMatches, &MatchSideData::UnforcedErrors, &MatchOutcome::TopPlayer);
}

}  // namespace Data
