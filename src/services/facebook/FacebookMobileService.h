#pragma once

#include "engine/scene/Routine.h"
#include "services/facebook/IFacebookService.h"
#include "services/facebook/ISocialNetwork.h"

namespace Facebook {

/// Keeps the session with a social network between two starts of the game, and starts the tasks of FacebookTasks.h. It
/// must live longer than they.
class FacebookMobileService : public IFacebookService {
public:
    // The keys under which the token is stored. Its text is a secret, the other two are preferences.
    static constexpr std::string_view UserIdKey = "fb.id";
    static constexpr std::string_view TokenStringKey = "fb.token";
    static constexpr std::string_view ExpirationKey = "fb.expiration";  // in Unix milliseconds

    explicit FacebookMobileService(std::unique_ptr<ISocialNetwork> network) : Network(std::move(network)) {}

    const std::unique_ptr<ISocialNetwork> Network;
    const std::vector<std::string> Permissions{"public_profile", "user_friends"};
    /// True from a log-out until the next log-in, whatever the network says.
    bool ForceMeanLoggedOut = false;

    bool IsSupportedPlatform() const override { return true; }
    bool IsLoggedIn() const override { return Network->CurrentToken && !ForceMeanLoggedOut; }
    bool IsLinked() const override;

    std::optional<std::string> CurrentUserId() const override;
    std::string TokenString() const override;
    engine::DateTime TokenExpirationTime() const override;

    void Initialize() override;
    void Logout() override;
    void OnAppResume() override;

    Networking::NetworkTaskPtr<std::shared_ptr<PlayerData>> LinkAccountAsync() override;
    Networking::NetworkTaskPtr<> UnlinkAsync() override;
    Networking::NetworkTaskPtr<> SwitchAccountAsync() override;
    Networking::NetworkTaskPtr<engine::UiSprite> LoadPortrait(std::string userId) override;
    Networking::NetworkTaskPtr<> ShareUserInfoAsync() override;
    Networking::NetworkTaskPtr<> InviteFriends() override;
    void OpenPage() override;

    void LogAppEvent(std::string_view eventName, std::optional<float> valueToSum,
                     const EventParameters& parameters) override;
    void LogPurchase(float amount, std::string_view currency, const EventParameters& parameters) override;

    static void CacheAccessToken(const AccessToken& token);
    static void ClearCachedToken();

private:
    engine::Routine StartNetwork();
    void RestoreCachedToken();
    engine::Routine RefreshAccessToken();
};

}  // namespace Facebook
