#pragma once

#include <cstdint>

struct League;
struct LeagueFixtures;
struct MatchOutcome;

/// At which place a season ends for the player, as the server will count it.
namespace FinalPlace {

/// `last` has its result; the league need not know it. Returns 0 if others still have to play.
std::int32_t After(const League& league, const LeagueFixtures& last);

/// The place if the current match, or the last one, ends like this; 0 if the season goes on.
std::int32_t With(const MatchOutcome& outcome);

}  // namespace FinalPlace
