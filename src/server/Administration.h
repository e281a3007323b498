#pragma once

#include "engine/formats/Json.h"
#include "server/store/Database.h"

/// Changes that can be made only by somebody who has the server's file: none of them has a route. The file may be in
/// use meanwhile. `player` is a player's name or a login. Invalid arguments throw engine::ArgumentException.
namespace Server::Administration {

enum class Right { Worker, Developer };

void Grant(Database& db, std::string_view player, Right right);

/// Moves the server's clock forward; it can never go back.
void AdvanceClock(Database& db, double hours);

/// Puts a message into a player's inbox. If it announces a prize or an offer, the player really gets that.
void Post(Database& db, std::string_view player, const engine::Json& message);

/// Gives the account of our own workers a new password, and returns the password.
std::string RenewWorkerPassword(Database& db);

}  // namespace Server::Administration
