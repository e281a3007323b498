#pragma once

#include "core/types/MatchTypes.h"
#include "server/store/Store.h"

/// Chooses opponents, computes who is likely to win, and changes the ratings after a match.
namespace Server::Pairing {

/// The rating of players who are as strong as this one. A newcomer's own rating tells little yet, so it is their timing
/// and the scores of their last matches that say it.
std::int32_t StrengthOf(Store& store, const Player& player);

/// The rating that both the scores and the timing of the player's last two matches prove; 0 before there are two. It
/// notices at once when somebody has learned a lot, and is too low for everybody else.
double ProvenLately(Store& store, const Player& player);

/// The better one of the ratings that the scores of the last two matches show, which must have been played.
double BestLately(Store& store, const Player& player);

/// Chooses an opponent: one of the twenty with the nearest rating who are not `taken`. If possible it is nobody who
/// looks like the player, because the close-ups after a match show two different people. Faces, clubs and styles that
/// are rare among the `taken` come first.
std::string PickOpponent(Store& store, const PlayerData& player, std::int32_t rating,
                         const std::vector<std::string>& taken, Players::Among among = Players::Among::Everybody);

LeagueFixtures NewFixture(MatchTypes type, std::string bottomId, std::string topId, std::int32_t day = 0);

double WinChance(double rating, double opponentRating);

/// What the player gains or, below 0, loses; never 0. Newcomers gain more until their rating fits their strength, but a
/// defeat costs them no more than others.
std::int32_t RatingChange(Store& store, const Player& player, std::int32_t opponentRating, bool hasWon);

/// Gives a fixture that nobody plays a result, by chance and by the ratings. The ratings do not change.
void Draw(Store& store, LeagueFixtures& fixture);

}  // namespace Server::Pairing
