#pragma once

#include <cstdint>
#include <map>
#include <string>

#include "engine/tasks/Task.h"

namespace Achievements {
struct Achievement;
}

/// The platform's sign-in, leaderboard and achievements: Grid::Social(). Main thread only.
class ISocialService {
public:
    virtual ~ISocialService() = default;

    virtual void Init() = 0;

    virtual bool IsAuthenticated() const = 0;
    virtual std::string UserName() const = 0;
    /// Signs in because the player wants to. The result is empty on success, and otherwise describes the error.
    virtual engine::Task<std::string> AuthenticateAsync() = 0;

    /// Reports the rating only for the production server, and only while the player is signed in.
    virtual void ReportEloRating(std::int32_t rating) = 0;
    /// `percentage` is from 0 to 100. The result tells whether the platform has accepted it.
    virtual engine::Task<bool> ReportAchievementAsync(const Achievements::Achievement& achievement,
                                                      double percentage) = 0;
    /// The percentages of all achievements that the platform knows, by its own ids.
    virtual std::map<std::string, double> LoadAchievements() const = 0;

    virtual void ShowLeaderboard() = 0;
    virtual void ShowAchievements() = 0;
};
