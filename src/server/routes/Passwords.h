#pragma once

#include "server/store/Accounts.h"
#include "server/store/Crypto.h"

namespace Server {

/// Hashes and checks passwords. Whoever guesses them must pause, longer after each wrong one.
class Passwords {
public:
    explicit Passwords(Crypto::PasswordCost cost) : _cost(cost) {}

    std::string Hash(std::string_view password) const { return Crypto::HashPassword(password, _cost); }

    /// `sender` is the address that tries it; empty for a program on this machine, which never has to pause. Throws a
    /// Failure during a pause.
    bool Open(const Account& account, const std::string& password, const std::string& sender);

private:
    struct Guesses {
        int Wrong = 0;
        std::int64_t LastTime = 0;  // Unix milliseconds
    };

    Crypto::PasswordCost _cost;
    std::map<std::string, Guesses> _guesses;  // by address, and by address and login
};

}  // namespace Server
