#pragma once

#include "services/facebook/IFacebookService.h"

namespace Facebook {

/// For a game that nobody watches, such as the server's worker: nobody could log in.
class DummyFacebookService : public IFacebookService {
public:
    bool IsSupportedPlatform() const override { return false; }
    bool IsLoggedIn() const override { return false; }
    bool IsLinked() const override { return false; }

    std::optional<std::string> CurrentUserId() const override { return std::nullopt; }
    std::string TokenString() const override { return ""; }
    engine::DateTime TokenExpirationTime() const override { return engine::DateTime(); }

    void Initialize() override {}
    void Logout() override {}
    void OnAppResume() override {}

    Networking::NetworkTaskPtr<std::shared_ptr<PlayerData>> LinkAccountAsync() override;
    Networking::NetworkTaskPtr<> UnlinkAsync() override;
    Networking::NetworkTaskPtr<> SwitchAccountAsync() override;
    Networking::NetworkTaskPtr<engine::UiSprite> LoadPortrait(std::string userId) override;
    Networking::NetworkTaskPtr<> ShareUserInfoAsync() override;
    Networking::NetworkTaskPtr<> InviteFriends() override;
    void OpenPage() override;

    void LogAppEvent(std::string_view, std::optional<float>, const EventParameters&) override {}
    void LogPurchase(float, std::string_view, const EventParameters&) override {}
};

}  // namespace Facebook
