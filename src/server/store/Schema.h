#pragma once

#include "server/store/Database.h"

/// The tables of the server's file.
namespace Server::Schema {

/// Looks at the file before anything writes to it, and sets the connection up. Throws StoreError for a file that is
/// damaged, is somebody else's or comes from a newer version.
void Connect(Database& db);

/// Whether the file has all tables and indices.
bool IsCurrent(Database& db);

/// In a transaction: gives the file what it lacks. Returns whether it was empty.
bool Complete(Database& db);

}  // namespace Server::Schema
