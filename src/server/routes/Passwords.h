#pragma once

#include <set>

#include "server/routes/Pauses.h"
#include "server/store/Accounts.h"
#include "server/store/Crypto.h"

namespace Server {

/// Hashes and checks passwords. Whoever guesses them must pause, and so must whoever makes hundreds of accounts.
class Passwords {
public:
    explicit Passwords(Crypto::PasswordCost cost) : _cost(cost) {}

    std::string Hash(std::string_view password) const { return Crypto::HashPassword(password, _cost); }

    // `sender` is the address that asks; empty for a program on this machine, which never has to pause. Both throw a
    // Failure during a pause.

    /// To be called before somebody gets an account, or is told that the login is taken.
    void CountSignUp(const std::string& login, bool isTaken, const std::string& sender);
    bool Open(const Account& account, const std::string& password, const std::string& sender);

private:
    Crypto::PasswordCost _cost;
    Pauses _signUps;                    // by address, and by what sets some apart from others there
    std::set<std::string> _turnedAway;  // by address and login: whoever wanted an account during a pause
    Pauses _guesses;                    // by address, and by address and login
};

}  // namespace Server
