#pragma once

#include "engine/base/Bytes.h"
#include "server/store/Store.h"

/// The players that the server brings along. They are stored like people, but nobody can log in as one.
namespace Server::ComputerPlayers {

inline constexpr int Count = 1000;

/// Number 0 is the weakest. The number decides rating, level, country, style and grade; the dice decide the rest.
Player Make(Store& store, int number, std::string id, engine::Random& dice);
int NumberNear(std::int32_t rating);

/// The name under which a computer player's own knowledge is downloaded.
std::string KnowledgeOf(const Player& player);
/// The shipped knowledge with the player's habit; none for any other name.
std::optional<engine::Bytes> ReadKnowledge(std::string_view file);

}  // namespace Server::ComputerPlayers
