#pragma once

#include <cstdint>
#include <map>
#include <string>

#include "engine/tasks/Task.h"

namespace Achievements {
struct Achievement;
}

/// The platform's sign-in, leaderboard and achievements, as the game uses them: Grid::Social(). Main thread only.
class ISocialService {
public:
    virtual ~ISocialService() = default;

    virtual void Init() = 0;

    virtual bool IsAuthenticated() const = 0;
    virtual std::string UserName() const = 0;
    /// At the player's wish. The result is empty on success, and else says what went wrong.
    virtual engine::Task<std::string> AuthenticateAsync() = 0;

    /// Only ratings of the production server count. Nothing is reported while signed out.
    virtual void ReportEloRating(std::int32_t rating) = 0;
    /// From 0 to 100. The result tells whether the platform has taken it.
    virtual engine::Task<bool> ReportAchievementAsync(const Achievements::Achievement& achievement,
                                                      double percentage) = 0;
    /// The percentages of all achievements that the platform has, by its own ids.
    virtual std::map<std::string, double> LoadAchievements() const = 0;

    virtual void ShowLeaderboard() = 0;
    virtual void ShowAchievements() = 0;
};
