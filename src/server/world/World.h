#pragma once

#include "server/store/Store.h"

/// Who is there, and what time does to them. Nothing runs in the background: a request brings about what has come due.
namespace Server::World {

/// Fills a new file with the computer players and their clans, the same ones every time.
void Populate(Store& store);

/// Somebody who has not played yet.
Player NewPerson(std::string id, std::int64_t now);

/// Takes a player out of everything and leaves a new one under their id, with their rights and their link.
void StartOver(Store& store, const std::string& playerId);

/// Does what has come due for this player, and for everybody once in a UTC day. It costs no more after a long absence.
void Settle(Store& store, const std::string& playerId);

}  // namespace Server::World
