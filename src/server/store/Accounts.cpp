/*
 * Keeps accounts, sessions, social tokens and messages to support in the database. The searches by
 * login, session and social id first find an account's id, and Find then loads the row. Tokens are
 * hashed before they are looked up or stored. The rowid of a session stands for its age, and both
 * OpenSession and KeepSession rely on that.
 */
#include "server/store/Accounts.h"

#include "engine/base/Utf8.h"
#include "server/store/Crypto.h"

namespace Server {

namespace {

constexpr int KeptSessions = 50;
constexpr int KeptLogEntries = 20;
constexpr std::int64_t KeptLogBytes = 32 << 10;
constexpr std::size_t MaxLogEntryLength = 4000, MaxLogTypeLength = 64;

}  // namespace

// The columns must stand in the order of Account's members, because the tuple becomes an Account
// by position. Two swapped text columns would still compile.
std::optional<Account> Accounts::Find(std::string_view id) const {
    const auto rows = _db.Rows<std::string, std::string, std::string, std::int64_t, std::string, bool>(
        "SELECT id, login, password_hash, created, social_id, is_worker FROM accounts WHERE id = ?", id);
    return rows.empty() ? std::nullopt : std::optional(std::make_from_tuple<Account>(rows.front()));
}

std::optional<Account> Accounts::FindByLogin(std::string_view login) const {
    return FindIfAny(
        _db.Value<std::string>("SELECT id FROM accounts WHERE login_key = ?", engine::Utf8::ToLower(login)));
}

std::optional<Account> Accounts::FindBySession(std::string_view token) const {
    return FindIfAny(
        _db.Value<std::string>("SELECT account FROM sessions WHERE token_hash = ?", Crypto::Digest(token)));
}

std::optional<Account> Accounts::FindBySocialId(std::string_view socialId) const {
    return FindIfAny(_db.Value<std::string>("SELECT id FROM accounts WHERE social_id = ?", socialId));
}

bool Accounts::HavePeople() const {
    return _db.Any("SELECT 1 FROM accounts WHERE NOT is_worker LIMIT 1");
}

std::optional<Account> Accounts::FindIfAny(const std::optional<std::string>& id) const {
    return id ? Find(*id) : std::nullopt;
}

// For an id that exists, only the password hash, the social id and the worker flag change; login
// and creation time stay. An empty social id is stored as NULL, so a search by social id does not
// match unlinked accounts.
void Accounts::Save(const Account& account) {
    _db.Run(R"(INSERT INTO accounts VALUES (?1, ?2, ?3, ?4, ?5, nullif(?6, ''), ?7) ON CONFLICT (id) DO UPDATE
               SET password_hash = ?4, social_id = nullif(?6, ''), is_worker = ?7)",
            account.Id, account.Login, engine::Utf8::ToLower(account.Login), account.PasswordHash, account.CreationTime,
            account.SocialId, account.IsWorker);
}

void Accounts::Remove(std::string_view id) {
    _db.Run("DELETE FROM accounts WHERE id = ?", id);
}

std::string Accounts::OpenSession(std::string_view id, std::string_view installation) {
    const std::string token = "r:" + Crypto::NewSecret();
    // The installation's id is stored as a hash too, because it is the login of its automatic account.
    _db.Run("REPLACE INTO sessions VALUES (?, ?, ?)", Crypto::Digest(token), id, Crypto::Digest(installation));
    // The inner query finds the 51st newest session, which goes together with older ones. With 50
    // or fewer it yields NULL, the comparison is not true, and nothing is deleted.
    _db.Run(R"(DELETE FROM sessions WHERE account = ?1 AND rowid <=
               (SELECT rowid FROM sessions WHERE account = ?1 ORDER BY rowid DESC LIMIT 1 OFFSET ?2))",
            id, KeptSessions);
    return token;
}

void Accounts::KeepSession(std::string_view token) {
    const std::string hash = Crypto::Digest(token);
    // Counts the account's sessions that are newer than this one. Up to 24 nothing happens; from
    // 25, half the limit, the session becomes the newest. An unknown token counts 0.
    const auto newer = _db.Value<int>(R"(SELECT count(*) FROM sessions AS own JOIN sessions AS other USING (account)
                                         WHERE own.token_hash = ? AND other.rowid > own.rowid)",
                                      hash);
    // Mostly there are few, and nothing is written.
    if (newer < KeptSessions / 2) return;

    _db.Run("UPDATE sessions SET rowid = (SELECT max(rowid) + 1 FROM sessions) WHERE token_hash = ?", hash);
}

void Accounts::CloseSession(std::string_view token) {
    _db.Run("DELETE FROM sessions WHERE token_hash = ?", Crypto::Digest(token));
}

bool Accounts::AcceptsSocialToken(std::string_view socialId, std::string_view token) {
    const std::string hash = Crypto::Digest(token);
    const auto first = _db.Value<std::string>("SELECT token_hash FROM social_tokens WHERE social_id = ?", socialId);
    if (first) return first == hash;

    // This must run before the insert, since a new id may be neither linked nor proved yet and
    // would be deleted at once. Without NOT NULL, one unlinked account would put a NULL into the
    // list, NOT IN would never be true, and no token would be forgotten.
    _db.Run(R"(DELETE FROM social_tokens WHERE social_id NOT IN
               (SELECT social_id FROM accounts WHERE social_id NOT NULL UNION ALL SELECT social_id FROM social_proofs))");
    _db.Run("INSERT INTO social_tokens VALUES (?, ?)", socialId, hash);
    return true;
}

void Accounts::AddProof(std::string_view id, std::string_view socialId) {
    _db.Run("DELETE FROM social_proofs WHERE account = ?", id);
    _db.Run("INSERT INTO social_proofs VALUES (?, ?)", id, socialId);
}

bool Accounts::HasProved(const Account& account, std::string_view socialId) const {
    // An unlinked account has an empty SocialId, which would equal an empty argument.
    if (socialId.empty()) return false;

    return account.SocialId == socialId ||
           _db.Any("SELECT 1 FROM social_proofs WHERE account = ? AND social_id = ?", account.Id, socialId);
}

void Accounts::AddLogEntry(std::string_view id, std::int64_t time, std::string_view type, std::string_view message) {
    _db.Run("INSERT INTO log_entries (account, time, type, message) VALUES (?, ?, ?, ?)", id, time,
            engine::Utf8::Left(type, MaxLogTypeLength), engine::Utf8::Left(message, MaxLogEntryLength));
    // Place and bytes are counted from the newest entry back, and bytes includes the entry itself.
    // With messages of 4000 bytes, eight make 32000 and stay; the ninth makes 36000, over the
    // limit of 32768, and goes. The cast makes length count bytes instead of characters.
    _db.Run(R"(DELETE FROM log_entries WHERE no IN
               (SELECT no FROM (SELECT no, row_number() OVER newer AS place,
                                       sum(length(CAST(message AS BLOB))) OVER newer AS bytes
                                FROM log_entries WHERE account = ? WINDOW newer AS (ORDER BY no DESC))
                WHERE place > ? OR bytes > ?))",
            id, KeptLogEntries, KeptLogBytes);
}

}  // namespace Server
