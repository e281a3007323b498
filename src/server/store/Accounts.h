#pragma once

#include "server/store/Database.h"

namespace Server {

/// A way to log in. Its id is that of its player.
struct Account {
    /// The account of the workers that the server starts itself. Nobody else can have this login.
    static constexpr std::string_view OwnWorkerLogin = "worker";

    std::string Id;
    std::string Login;
    std::string PasswordHash;  // empty for an account that a provider made
    std::int64_t CreationTime = 0;
    std::string SocialId;  // empty when it is not linked
    bool IsWorker = false;

    bool IsOwnWorker() const { return Login == OwnWorkerLogin; }
};

/// Logins, sessions and links to the social network. Tokens are kept as hashes only.
class Accounts {
public:
    explicit Accounts(Database& db) : _db(db) {}

    std::optional<Account> Find(std::string_view id) const;
    /// Whatever its case.
    std::optional<Account> FindByLogin(std::string_view login) const;
    std::optional<Account> FindBySession(std::string_view token) const;
    std::optional<Account> FindBySocialId(std::string_view socialId) const;

    /// Whether anybody but workers has one.
    bool HavePeople() const;

    /// Adds or replaces.
    void Save(const Account& account);
    /// With its sessions and all else that belongs to the login.
    void Remove(std::string_view id);

    /// Ends the installation's earlier session, and returns the token of the new one.
    std::string OpenSession(std::string_view id, std::string_view installation);
    void CloseSession(std::string_view token);

    /// Nobody can ask the social network, so the first token seen for an id is the only one that opens it.
    bool AcceptsSocialToken(std::string_view socialId, std::string_view token);
    /// Notes that the account has shown the token of a social id which is linked to somebody else.
    void AddProof(std::string_view id, std::string_view socialId);
    bool HasProved(const Account& account, std::string_view socialId) const;

    /// A message to support. An account's last twenty stay.
    void AddLogEntry(std::string_view id, std::int64_t time, std::string_view type, std::string_view message);

private:
    std::optional<Account> FindIfAny(const std::optional<std::string>& id) const;

    Database& _db;
};

}  // namespace Server
