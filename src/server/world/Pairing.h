#pragma once

#include "core/types/MatchTypes.h"
#include "server/store/Store.h"

/// Who meets whom, who is likely to win, and what a result does to the ratings.
namespace Server::Pairing {

/// The rating at which the player's equals are. A newcomer's own rating knows little yet, and their timing tells more.
std::int32_t StrengthOf(const Player& player);

/// Somebody for the player to meet: one of the twenty nearest to the rating who are not `taken`. Nobody meets a twin if
/// there is anybody else, because the close-ups after a match need two people.
std::string PickOpponent(Store& store, const PlayerData& player, std::int32_t rating,
                         const std::vector<std::string>& taken, Players::Among among = Players::Among::Everybody);

LeagueFixtures NewFixture(MatchTypes type, std::string bottomId, std::string topId, std::int32_t day = 0);

double WinChance(double rating, double opponentRating);

/// What the player gains or, below 0, loses. It is never 0.
std::int32_t RatingChange(const PlayerData& player, std::int32_t opponentRating, bool hasWon);

/// Gives a fixture that nobody plays a result, by the dice and the ratings. The ratings stay.
void Draw(Store& store, LeagueFixtures& fixture);

}  // namespace Server::Pairing
