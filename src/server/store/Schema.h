#pragma once

#include "server/store/Database.h"

/// The tables of the server's file.
namespace Server::Schema {

/// Throws StoreError if the file is damaged, belongs to another program or comes from a newer version.
void RequireReadable(Database& db);

/// Prepares the connection. Nothing is written to a file that RequireReadable refuses: it throws as that does.
void Connect(Database& db);

/// Whether the file has all tables and indices.
bool IsCurrent(Database& db);

/// Adds to the file what is missing in it. To be called in a transaction. Returns whether the file was empty.
bool Complete(Database& db);

}  // namespace Server::Schema
