#include "server/routes/Passwords.h"

#include "core/util/TimeUtility.h"
#include "server/routes/Question.h"

namespace Server {

namespace {

// A household mistypes more passwords than one person.
constexpr int FreeGuessesOfPerson = 5;
constexpr int FreeGuessesOfAddress = 50;
constexpr std::int64_t FirstPause = 1000;  // milliseconds
constexpr std::int64_t LongestPause = TimeUtility::MinuteLength;
constexpr std::int64_t TimeToForget = TimeUtility::HourLength;

}  // namespace

bool Passwords::Open(const Account& account, const std::string& password, const std::string& sender) {
    // A fast hash is enough for a password as random as a token.
    if (account.IsOwnWorker()) return account.PasswordHash == Crypto::Digest(password);
    if (sender.empty()) return Crypto::FitsPassword(account.PasswordHash, password);

    const std::int64_t now = TimeUtility::UnixTimeStampNow();
    std::erase_if(_guesses, [&](const auto& entry) { return std::abs(now - entry.second.LastTime) > TimeToForget; });

    const std::pair<std::string, int> guessers[] = {{sender, FreeGuessesOfAddress},
                                                    {sender + " " + account.Login, FreeGuessesOfPerson}};
    for (const auto& [guesser, free] : guessers) {
        const Guesses& guesses = _guesses[guesser];
        if (guesses.Wrong < free) continue;
        const std::int64_t pause = std::min(FirstPause << std::min(guesses.Wrong - free, 10), LongestPause);
        if (std::abs(now - guesses.LastTime) < pause)
            throw Failure{400, Failure::TimedOut, "Too many wrong passwords. Please wait a moment."};
    }
    if (Crypto::FitsPassword(account.PasswordHash, password)) return true;

    for (const auto& [guesser, free] : guessers) {
        Guesses& guesses = _guesses[guesser];
        guesses.Wrong += 1;
        guesses.LastTime = now;
    }
    return false;
}

}  // namespace Server
