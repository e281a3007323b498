#pragma once

#include <string>

struct League;
struct LeagueFixtures;

namespace LeagueStep {

/// Tells to which place a match has taken the player, and how far away a cup or the next player is. `match` has its
/// result already. A sprint league need not know it; in a super league there are no words until it does.
std::string WordsOn(const League& league, const LeagueFixtures& match);

/// What the season's last match, which is to be played next, can still win; empty before any other.
std::string StakeOf(const League& league, const LeagueFixtures& next);

}  // namespace LeagueStep
