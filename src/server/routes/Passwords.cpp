#include "server/routes/Passwords.h"

#include "core/util/TimeUtility.h"
#include "server/routes/Question.h"

namespace Server {

namespace {

// A household mistypes more passwords than one person.
constexpr Pauses::Rule GuessesOfPerson{.FreeTimes = 5, .LongestPause = TimeUtility::MinuteLength};
constexpr Pauses::Rule GuessesOfAddress{.FreeTimes = 50, .LongestPause = TimeUtility::MinuteLength};
// A whole school may begin on the same morning, and all newcomers of a public server may come from its address.
constexpr Pauses::Rule NewAccountsOfAddress{.FreeTimes = 500, .LongestPause = 4000};

}  // namespace

std::string Passwords::Hash(std::string_view password, const std::string& sender) {
    if (!sender.empty()) {
        if (_newAccounts.MustWait(sender, NewAccountsOfAddress))
            throw Failure{400, Failure::TimedOut, "Too many new accounts. Please wait a moment."};
        _newAccounts.Count(sender);
    }
    return Crypto::HashPassword(password, _cost);
}

bool Passwords::Open(const Account& account, const std::string& password, const std::string& sender) {
    // A fast hash is enough for a password as random as a token.
    if (account.IsOwnWorker()) return account.PasswordHash == Crypto::Digest(password);
    if (sender.empty()) return Crypto::FitsPassword(account.PasswordHash, password);

    const std::string person = sender + " " + account.Login;
    if (_guesses.MustWait(sender, GuessesOfAddress) || _guesses.MustWait(person, GuessesOfPerson))
        throw Failure{400, Failure::TimedOut, "Too many wrong passwords. Please wait a moment."};
    if (Crypto::FitsPassword(account.PasswordHash, password)) return true;

    _guesses.Count(sender);
    _guesses.Count(person);
    return false;
}

}  // namespace Server
