#pragma once

#include "server/store/Store.h"

/// Coming to a clan and leaving it. Whoever calls has checked the rights.
namespace Server::ClanLife {

/// Makes the player a member, who lives at the clan's location from now on.
void Admit(Player& player, const Clan& clan);

/// Stores a changed clan, also in the profiles of its members.
void Update(Store& store, const Clan& clan);

/// Nothing for a player who is in none. The best-rated member follows a leader, and an empty clan goes.
void Leave(Store& store, const std::string& playerId);

/// One computer player joins each clan that a person leads. The last free place is left for people.
void SendRecruits(Store& store);

}  // namespace Server::ClanLife
