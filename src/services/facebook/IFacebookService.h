#pragma once

#include <memory>
#include <optional>
#include <string>
#include <string_view>

#include "backend/tasks/INetworkTask.h"
#include "engine/base/DateTime.h"

class EventParameters;
struct PlayerData;
namespace engine {
struct UiSprite;
}

namespace Facebook {

/// The game's one way to the social network: Grid::Facebook(). Main thread only.
class IFacebookService {
public:
    virtual ~IFacebookService() = default;

    virtual bool IsSupportedPlatform() const = 0;
    virtual bool IsLoggedIn() const = 0;
    /// Whether the player's account on our server is linked, logged in to the network or not.
    virtual bool IsLinked() const = 0;

    /// None unless logged in.
    virtual std::optional<std::string> CurrentUserId() const = 0;
    /// Empty without a token.
    virtual std::string TokenString() const = 0;
    /// Local time.
    virtual engine::DateTime TokenExpirationTime() const = 0;

    /// Also resumes the session of the last run.
    virtual void Initialize() = 0;
    virtual void Logout() = 0;
    virtual void OnAppResume() = 0;

    /// Logs in first if need be. When it fails with AccountAlreadyLinked, the result has the name of the other player.
    virtual Networking::NetworkTaskPtr<std::shared_ptr<PlayerData>> LinkAccountAsync() = 0;
    /// Also logs out.
    virtual Networking::NetworkTaskPtr<> UnlinkAsync() = 0;
    /// Takes the link from the other player, and gives it to this one.
    virtual Networking::NetworkTaskPtr<> SwitchAccountAsync() = 0;

    virtual Networking::NetworkTaskPtr<engine::UiSprite> LoadPortrait(std::string userId) = 0;
    /// Tells our server who the player's friends are.
    virtual Networking::NetworkTaskPtr<> ShareUserInfoAsync() = 0;
    /// Always fails.
    virtual Networking::NetworkTaskPtr<> InviteFriends() = 0;
    virtual void OpenPage() = 0;

    /// What goes wrong in these two becomes a bug report, and never reaches the caller.
    virtual void LogAppEvent(std::string_view eventName, std::optional<float> valueToSum,
                             const EventParameters& parameters) = 0;
    virtual void LogPurchase(float amount, std::string_view currency, const EventParameters& parameters) = 0;
};

}  // namespace Facebook
