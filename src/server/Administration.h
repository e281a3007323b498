#pragma once

#include "engine/formats/Json.h"
#include "server/store/Database.h"

/// What only somebody with the file at hand can do: none of it has a route. It works while the file is in use.
/// `player` is a player's name or a login. What makes no sense throws engine::ArgumentException.
namespace Server::Administration {

enum class Right { Worker, Developer };

void Grant(Database& db, std::string_view player, Right right);

/// The server's clock cannot go back.
void AdvanceClock(Database& db, double hours);

/// Puts a message into an inbox. What it announces, a prize or an offer, becomes true with it.
void Post(Database& db, std::string_view player, const engine::Json& message);

/// Gives the account of our own workers a new password, and returns it.
std::string RenewWorkerPassword(Database& db);

}  // namespace Server::Administration
