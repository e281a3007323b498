#pragma once

#include "engine/base/Bytes.h"
#include "server/store/Store.h"

/// The players that the server creates itself. They are stored like people, but nobody can log in as one.
namespace Server::ComputerPlayers {

inline constexpr int Count = 1000;

/// Number 0 is the weakest player. The number determines rating, level, country, style and grade; everything else is
/// chosen by chance.
Player Make(Store& store, int number, std::string id, engine::Random& dice);
/// Whom others meet under this id. A person who has started over has no name at first and cannot play yet, so a
/// computer player who is as strong as they were stands in for them.
const Player& Opponent(Store& store, const std::string& id);
/// Gives a computer player whom somebody of this league meets the seasons with which one comes into it.
void EnterLeague(Store& store, const std::string& id, std::int32_t level);
/// Adds a rated match to the statistics of the computer players who were in it.
void CountMatch(Store& store, const LeagueFixtures& match);
int NumberNear(std::int32_t rating);
/// The name of the style in which a computer player plays; "" for people.
std::string_view StyleOf(const Player& player);

Data::PlayerSkills SkillsAt(std::int32_t rating, std::string_view style);
/// The name under which can be downloaded what the player knows. Whoever is in form plays like somebody who is rated so
/// much higher, but has the same skills.
std::string KnowledgeOf(const Player& player, std::int32_t form = 0);
/// None for any other name.
std::optional<engine::Bytes> ReadKnowledge(std::string_view file);

}  // namespace Server::ComputerPlayers
