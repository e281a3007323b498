#pragma once

#include <cstdint>
#include <map>
#include <optional>
#include <string>
#include <string_view>

#include "engine/base/Bytes.h"
#include "engine/tasks/Task.h"

/// The game services of a platform, on this machine: they are stored in the folder "GameServices" of the data folder.
/// At first nobody is signed in; when the player signs in, that is remembered. Main thread only.
class LocalGameServices {
public:
    static constexpr std::string_view PlayerId = "local-player";

    static bool IsSignedIn() { return Load().IsSignedIn; }
    /// Returns false if it cannot be stored; so do the two functions for reports.
    static bool SignIn();

    /// Only a better score replaces the stored one.
    static bool ReportScore(const std::string& leaderboardId, std::int64_t score);
    static bool ReportProgress(const std::string& achievementId, double percentage);
    static std::optional<std::int64_t> Score(const std::string& leaderboardId);
    /// The percentages that were reported, by id.
    static std::map<std::string, double> Achievements() { return Load().Achievements; }

    /// These run on a worker thread. If they fail, the error has the message of a FileError. A game that was never
    /// saved is empty.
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

    /// If the file is missing or damaged, the account is signed out.
    static Account Load();
    static bool Store(const Account& account);
};
