#pragma once

#include <string>

struct League;
struct LeagueFixtures;

namespace LeagueStep {

/// Tells to which place a match has taken the player, and how far away a cup is. `match` has its result already; the
/// league need not know it.
std::string WordsOn(const League& league, const LeagueFixtures& match);

}  // namespace LeagueStep
