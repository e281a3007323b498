#pragma once

#include "services/social/ISocialService.h"

/// Connects the game with LocalGameServices, and shows two sheets with what was reported there.
class EngineSocialService : public ISocialService {
public:
    void Init() override;

    bool IsAuthenticated() const override;
    /// Always empty: the local account has no name.
    std::string UserName() const override { return {}; }
    engine::Task<std::string> AuthenticateAsync() override;

    void ReportEloRating(std::int32_t rating) override;
    engine::Task<bool> ReportAchievementAsync(const Achievements::Achievement& achievement, double percentage) override;
    std::map<std::string, double> LoadAchievements() const override;

    void ShowLeaderboard() override;
    void ShowAchievements() override;
};
