#pragma once

#include "services/social/ISocialService.h"

/// The game's face of LocalGameServices, and the two sheets that show what was reported to them.
class EngineSocialService : public ISocialService {
public:
    void Init() override;

    bool IsAuthenticated() const override;
    /// The local account has none.
    std::string UserName() const override { return {}; }
    engine::Task<std::string> AuthenticateAsync() override;

    void ReportEloRating(std::int32_t rating) override;
    engine::Task<bool> ReportAchievementAsync(const Achievements::Achievement& achievement, double percentage) override;
    std::map<std::string, double> LoadAchievements() const override;

    void ShowLeaderboard() override;
    void ShowAchievements() override;
};
