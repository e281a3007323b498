#include "server/routes/Passwords.h"

#include "core/util/TimeUtility.h"
#include "server/routes/Question.h"

namespace Server {

namespace {

// A household mistypes more passwords than one person.
constexpr Pauses::Rule GuessesOfPerson{.FreeTimes = 5, .LongestPause = TimeUtility::MinuteLength};
constexpr Pauses::Rule GuessesOfAddress{.FreeTimes = 50, .LongestPause = TimeUtility::MinuteLength};
// A whole school may begin on the same morning, and all newcomers of a public server may come from its address.
constexpr Pauses::Rule SignUpsOfAddress{.FreeTimes = 500, .LongestPause = 4000};
constexpr std::size_t MostTurnedAway = 100'000;

}  // namespace

void Passwords::CountSignUp(const std::string& login, bool isTaken, const std::string& sender) {
    if (sender.empty()) return;

    // Somebody who tries one login after the other would take each chance before their neighbours. So whoever comes
    // back for the same one waits apart from them, and so does whoever gets no account anyway.
    const std::string person = sender + " " + login;
    const std::string group = isTaken ? sender + " taken" : _turnedAway.contains(person) ? sender + " again" : sender;
    if (_signUps.MustWait(group, SignUpsOfAddress)) {
        if (_turnedAway.size() == MostTurnedAway) _turnedAway.clear();
        _turnedAway.insert(person);
        throw Failure{400, Failure::TimedOut, "Too many new accounts. Please wait a moment."};
    }
    _turnedAway.erase(person);
    _signUps.Count(group);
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
