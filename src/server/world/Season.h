#pragma once

#include "server/store/Store.h"

/// A person's league, from its creation to its prize.
///
/// In a super league everybody plays everybody within nine days, which last a week each in the first leagues: the
/// results of the others' matches are drawn, and the player's agent plays what the player has left open. Every fourth
/// league is a sprint league. It consists of the player's nine fixtures, without a deadline.
///
/// The nine opponents are chosen by the player's rating when the league is created, and stay. Only their form follows
/// the player's rating from match to match, within limits that nobody notices.
namespace Server::Season {

inline constexpr std::int32_t HighestLevel = 23;
inline constexpr std::int32_t PromotedPlaces = 3;
/// How long a fixture waits for a worker before its result is drawn.
inline constexpr std::int64_t TimeForTheAgent = 2 * TimeUtility::MinuteLength;

/// The league that is running, or a new one.
League Current(Store& store, Player& player);

/// Creates a new league for the player's level. If one is running, it ends without a result.
League Begin(Store& store, Player& player);

/// To be called when one of the player's fixtures has a result. With the ninth the league ends: the prize is added to
/// the wallet, and a message goes to the inbox.
void RecordResult(Store& store, Player& player, const LeagueFixtures& fixture);

/// Adds a match that the player has not played by hand to their statistics.
void CountAgentsMatch(PlayerData& profile, const LeagueFixtures& fixture);

void Settle(Store& store, const std::string& playerId);

/// Adds a season that has ended to the player's history, and its cup to their cups.
void TakeResult(PlayerData& profile, const Data::LeagueResult& result);

}  // namespace Server::Season
