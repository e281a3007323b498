#pragma once

#include "server/store/Store.h"

/// A person's league from its making to its prize.
///
/// A sprint league is the player's nine fixtures, without a deadline. In a super league all play all over nine days:
/// the others' matches are drawn, and what the player leaves open is played by their agent.
namespace Server::Season {

inline constexpr std::int32_t HighestLevel = 23;
/// How long a fixture waits for a worker before it is drawn.
inline constexpr std::int64_t TimeForTheAgent = 2 * TimeUtility::MinuteLength;

/// The league that is running, or else a fresh one. A newcomer who is too good for the first league gets another.
League Current(Store& store, Player& player);

/// A fresh league of the player's level. One that is running ends without a result.
League Begin(Store& store, Player& player);

/// After one of the player's fixtures has got its result. With the ninth the league ends: the prize is credited and
/// the message posted.
void RecordResult(Store& store, Player& player, const LeagueFixtures& fixture);

void Settle(Store& store, const std::string& playerId);

/// Nothing beyond place 3.
void CountCup(Data::PlayerStatistics& statistics, std::int32_t place, std::int32_t level);

}  // namespace Server::Season
