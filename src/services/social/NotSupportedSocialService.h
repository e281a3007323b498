#pragma once

#include "core/diagnostics/Log.h"
#include "services/social/ISocialService.h"

/// For a platform without game services: nobody can sign in, and reports are ignored.
class NotSupportedSocialService : public ISocialService {
public:
    void Init() override {}

    bool IsAuthenticated() const override { return false; }
    std::string UserName() const override { return {}; }
    engine::Task<std::string> AuthenticateAsync() override {
        return engine::Task<std::string>::FromResult("Platform is not supported");
    }

    void ReportEloRating(std::int32_t) override {}
    engine::Task<bool> ReportAchievementAsync(const Achievements::Achievement&, double) override {
        return engine::Task<bool>::FromResult(false);
    }
    std::map<std::string, double> LoadAchievements() const override { return {}; }

    void ShowLeaderboard() override {}
    void ShowAchievements() override {}
};

/// The same for developers: writes to the log what would have been reported.
class EditorSocialService : public NotSupportedSocialService {
public:
    engine::Task<std::string> AuthenticateAsync() override {
        return engine::Task<std::string>::FromResult("Editor authentication is not implemented");
    }
    void ReportEloRating(std::int32_t rating) override { Log::WriteFormat("[Social] Report rating {0}", rating); }
};
