#pragma once

#include "engine/base/Bytes.h"
#include "server/store/Store.h"

/// The players that the server creates itself. They are stored like people, but nobody can log in as one.
namespace Server::ComputerPlayers {

inline constexpr int Count = 1000;

/// Number 0 is the weakest player. The number determines rating, level, country, style and grade; everything else is
/// chosen by chance.
Player Make(Store& store, int number, std::string id, engine::Random& dice);
int NumberNear(std::int32_t rating);
/// The name of the style in which a computer player plays; "" for people.
std::string_view StyleOf(const Player& player);

/// The player's profile, in clothes that can be seen on their club's court. In good form they have trained, and so have
/// more skills; out of form, below 0, they have those of somebody who is rated so much lower. Their rating stays their
/// own.
PlayerData InForm(const Player& player, std::int32_t form);
/// The name under which a computer player's knowledge can be downloaded. In good form they play like somebody who is
/// rated so much higher, and out of form, below 0, like somebody lower.
std::string KnowledgeOf(const Player& player, std::int32_t form = 0);
/// The built-in knowledge, changed by the player's style and habit; none for any other name.
std::optional<engine::Bytes> ReadKnowledge(std::string_view file);

}  // namespace Server::ComputerPlayers
