#pragma once

#include "server/store/Database.h"

namespace Server {

/// An account with which somebody logs in. It has the same id as its player.
struct Account {
    /// The account of the workers that the server starts itself. Nobody else can get this login.
    static constexpr std::string_view OwnWorkerLogin = "worker";

    std::string Id;
    std::string Login;
    std::string PasswordHash;  // empty for an account that was created with a provider's data
    std::int64_t CreationTime = 0;
    std::string SocialId;  // empty if the account is not linked
    bool IsWorker = false;

    bool IsOwnWorker() const { return Login == OwnWorkerLogin; }
};

/// Logins, sessions and links to the social network. Of tokens, only hashes are stored.
class Accounts {
public:
    explicit Accounts(Database& db) : _db(db) {}

    std::optional<Account> Find(std::string_view id) const;
    /// Finds the login in upper or lower case.
    std::optional<Account> FindByLogin(std::string_view login) const;
    std::optional<Account> FindBySession(std::string_view token) const;
    std::optional<Account> FindBySocialId(std::string_view socialId) const;

    /// Whether there are accounts other than those of workers.
    bool HavePeople() const;

    /// Adds the account, or replaces the one with this id.
    void Save(const Account& account);
    /// Removes the account, its sessions, and everything else that belongs to the login.
    void Remove(std::string_view id);

    /// Opens a session and returns its token. An earlier session of the same installation ends, and so does the oldest
    /// one of an account that has very many.
    std::string OpenSession(std::string_view id, std::string_view installation);
    /// To be called when a session is used, so that those that nobody uses become the oldest.
    void KeepSession(std::string_view token);
    void CloseSession(std::string_view token);

    /// The social network cannot be asked, so the first token that is seen for an id is the only one that is accepted
    /// later. It is forgotten when no account is linked to the id, nor has shown it last.
    bool AcceptsSocialToken(std::string_view socialId, std::string_view token);
    /// Notes that this account has shown the token of a social id, which may be linked to another account. Only the
    /// last such id is kept.
    void AddProof(std::string_view id, std::string_view socialId);
    bool HasProved(const Account& account, std::string_view socialId) const;

    /// Stores a message to support. Only the last twenty of an account are kept, and fewer if they are long.
    void AddLogEntry(std::string_view id, std::int64_t time, std::string_view type, std::string_view message);

private:
    std::optional<Account> FindIfAny(const std::optional<std::string>& id) const;

    Database& _db;
};

}  // namespace Server
