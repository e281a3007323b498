#include "server/store/Schema.h"

#include "engine/base/Format.h"

namespace Server::Schema {

namespace {

constexpr int Version = 2;

// `no` numbers the rows in the order in which they were added, because ids are random and must not determine an order.
// Times are Unix milliseconds of the server's clock. `*_key` is a name in lower case.
constexpr Sql Version1 = R"(
    CREATE TABLE world (clock_offset INT, last_time INT, dice INT, day INT);
    INSERT INTO world VALUES (0, 0, 0, 0);

    CREATE TABLE accounts (id TEXT PRIMARY KEY, login TEXT, login_key TEXT UNIQUE, password_hash TEXT, created INT,
                           social_id TEXT UNIQUE, is_worker INT);
    CREATE TABLE sessions (token_hash TEXT PRIMARY KEY, account TEXT REFERENCES accounts ON DELETE CASCADE,
                           installation TEXT, UNIQUE (account, installation));
    CREATE TABLE social_tokens (social_id TEXT PRIMARY KEY, token_hash TEXT);
    CREATE TABLE social_proofs (account TEXT REFERENCES accounts ON DELETE CASCADE, social_id TEXT,
                                PRIMARY KEY (account, social_id));
    CREATE TABLE replies (no INTEGER PRIMARY KEY, account TEXT REFERENCES accounts ON DELETE CASCADE,
                          request_hash TEXT, time INT, data TEXT);
    CREATE INDEX replies_by_account ON replies (account, request_hash);
    CREATE TABLE log_entries (no INTEGER PRIMARY KEY, account TEXT REFERENCES accounts ON DELETE CASCADE, time INT,
                              type TEXT, message TEXT);

    -- What lists show and searches ask stands apart from the large records. The rating here is the one that counts.
    CREATE TABLE players (no INTEGER PRIMARY KEY, id TEXT UNIQUE, name TEXT, name_key TEXT UNIQUE, region TEXT,
                          social_id TEXT, clan TEXT, rating INT, level INT, league_level INT, base_rating INT,
                          is_opponent INT);
    CREATE INDEX players_by_clan ON players (clan);
    CREATE TABLE player_records (id TEXT PRIMARY KEY, record TEXT);
    CREATE TABLE leagues (player TEXT PRIMARY KEY, due INT, record TEXT);
    CREATE TABLE clans (no INTEGER PRIMARY KEY, id TEXT UNIQUE, name_key TEXT UNIQUE, record TEXT);
    CREATE TABLE messages (id INTEGER PRIMARY KEY AUTOINCREMENT, player TEXT, type TEXT, holds_prize INT,
                           is_confirmed INT DEFAULT 0, record TEXT);
    CREATE INDEX messages_by_player ON messages (player);

    CREATE TABLE files (no INTEGER PRIMARY KEY, name TEXT UNIQUE, owner TEXT, time INT, size INT, recording_format INT);
    CREATE INDEX files_by_owner ON files (owner);
    CREATE TABLE file_contents (name TEXT PRIMARY KEY REFERENCES files (name) ON DELETE CASCADE, bytes BLOB);
    CREATE TABLE agent_logs (no INTEGER PRIMARY KEY, owner TEXT, file TEXT REFERENCES files (name) ON DELETE CASCADE,
                             type TEXT);
    CREATE TABLE highlights (no INTEGER PRIMARY KEY, file TEXT UNIQUE REFERENCES files (name) ON DELETE CASCADE,
                             rating INT, record TEXT);
    CREATE TABLE agent_matches (no INTEGER PRIMARY KEY, fixture TEXT UNIQUE, player TEXT, opponent TEXT, kind INT,
                                state INT, time INT, worker TEXT DEFAULT '', lent_until INT DEFAULT 0,
                                times_lent INT DEFAULT 0, agent_score INT, opponent_score INT, highlight_rating INT,
                                file TEXT REFERENCES files (name) ON DELETE SET NULL);
    CREATE INDEX agent_matches_by_player ON agent_matches (player);

    PRAGMA user_version = 1;
)";

// `clock_offset` is used while the machine's clock is behind because it was set back; `clock_advance` stays for ever.
constexpr Sql Version2 = R"(
    ALTER TABLE world ADD COLUMN clock_advance INT DEFAULT 0;
    CREATE INDEX opponents_by_rating ON players (rating) WHERE is_opponent;
    CREATE INDEX computers_by_rating ON players (rating) WHERE base_rating > 0;
    PRAGMA user_version = 2;
)";

int VersionOf(Database& db) {
    return db.Value<int>("PRAGMA user_version").value();
}

}  // namespace

void RequireReadable(Database& db) {
    const auto [version, tables] =
        db.Rows<int, int>("SELECT user_version, (SELECT count(*) FROM sqlite_schema) FROM pragma_user_version").at(0);
    if (version > Version) throw StoreError::Newer(db.Path());
    if (version < 1 && tables > 0) throw StoreError::Damaged(db.Path());
}

void Connect(Database& db) {
    RequireReadable(db);
    db.BeginLog();
    db.Execute("PRAGMA foreign_keys = ON");
}

bool IsCurrent(Database& db) {
    return VersionOf(db) == Version;
}

bool Complete(Database& db) {
    const int version = VersionOf(db);
    if (version < 1) db.Execute(Version1);
    if (version < 2) db.Execute(Version2);
    return version < 1;
}

}  // namespace Server::Schema
