#pragma once

#include "server/routes/Pauses.h"
#include "server/store/Accounts.h"
#include "server/store/Crypto.h"

namespace Server {

/// Hashes and checks passwords. Whoever guesses them must pause, and so must whoever makes hundreds of accounts.
class Passwords {
public:
    explicit Passwords(Crypto::PasswordCost cost) : _cost(cost) {}

    // `sender` is the address that asks; empty for a program on this machine, which never has to pause. Both throw a
    // Failure during a pause.

    /// Hashes the password of a new account.
    std::string Hash(std::string_view password, const std::string& sender);
    bool Open(const Account& account, const std::string& password, const std::string& sender);

private:
    Crypto::PasswordCost _cost;
    Pauses _newAccounts;  // by address
    Pauses _guesses;      // by address, and by address and login
};

}  // namespace Server
