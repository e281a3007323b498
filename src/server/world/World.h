#pragma once

#include "server/store/Store.h"

/// Creates the players and lets time change them. Nothing runs in the background: when a request comes, everything that
/// is due is done first.
namespace Server::World {

/// To how much everybody's energy refills, and what a newcomer begins with: enough for three seasons.
inline constexpr std::int32_t MaxEnergy = 3 * League::Rounds;

/// Fills a new file with the computer players and their clans, which are the same every time.
void Populate(Store& store);

/// The record of a person who has not played yet.
Player NewPerson(std::string id, std::int64_t now);

/// Makes the computer players anew whose records are damaged. Returns false if that is not the damage, or if a person's
/// record is lost too: then nothing has changed.
bool ReplaceDamagedComputers(Database& db);

/// Ends everything that the player takes part in, and replaces them by a new player with the same id, rights and link.
void StartOver(Store& store, const std::string& playerId);

/// Does what is due for this player, and once in a UTC day what is due for everybody. After a long absence it takes no
/// longer.
void Settle(Store& store, const std::string& playerId);

}  // namespace Server::World
