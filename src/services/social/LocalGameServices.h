#pragma once

#include <cstdint>
#include <map>
#include <optional>
#include <string>
#include <string_view>

#include "engine/base/Bytes.h"
#include "engine/tasks/Task.h"

/// A platform's game services on this machine, in the folder "GameServices" of the data folder. Nobody is signed in at
/// first; the player's own sign-in is remembered. Main thread only.
class LocalGameServices {
public:
    static constexpr std::string_view PlayerId = "local-player";

    static bool IsSignedIn() { return Load().IsSignedIn; }
    /// False, like the reports, when it cannot be stored.
    static bool SignIn();

    /// The best score stays.
    static bool ReportScore(const std::string& leaderboardId, std::int64_t score);
    static bool ReportProgress(const std::string& achievementId, double percentage);
    static std::optional<std::int64_t> Score(const std::string& leaderboardId);
    /// Percentages by id, of those that were reported.
    static std::map<std::string, double> Achievements() { return Load().Achievements; }

    /// On a worker; they fail with a FileError's message. A game that was never saved is empty.
    static engine::Task<engine::Bytes> ReadSavedGame(std::string_view name);
    static engine::Task<> CommitSavedGame(std::string_view name, engine::Bytes content, std::string description);

    static std::string PathOf(std::string_view name);

private:
    struct Account {
        bool IsSignedIn = false;
        std::map<std::string, std::int64_t> Scores;
        std::map<std::string, double> Achievements;

        template <class V> static void Fields(V& v) {
            v("SignedIn", &Account::IsSignedIn);
            v("Scores", &Account::Scores);
            v("Achievements", &Account::Achievements);
        }
    };

    /// A file that is missing or broken is an account that is signed out.
    static Account Load();
    static bool Store(const Account& account);
};
