#pragma once

#include "server/store/Database.h"

/// The tables of the server's file.
namespace Server::Schema {

/// Checks the file before anything is written to it, and prepares the connection. Throws StoreError if the file is
/// damaged, belongs to another program or comes from a newer version.
void Connect(Database& db);

/// Whether the file has all tables and indices.
bool IsCurrent(Database& db);

/// Adds to the file what is missing in it. To be called in a transaction. Returns whether the file was empty.
bool Complete(Database& db);

}  // namespace Server::Schema
