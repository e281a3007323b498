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

/// The game's connection to the social network: Grid::Facebook(). Main thread only.
class IFacebookService {
public:
    virtual ~IFacebookService() = default;

    virtual bool IsSupportedPlatform() const = 0;
    virtual bool IsLoggedIn() const = 0;
    /// Whether the player's account on our server is linked, even if they are not logged in to the network.
    virtual bool IsLinked() const = 0;

    /// None if nobody is logged in.
    virtual std::optional<std::string> CurrentUserId() const = 0;
    /// Empty if there is no token.
    virtual std::string TokenString() const = 0;
    /// In local time.
    virtual engine::DateTime TokenExpirationTime() const = 0;

    /// Also continues the session from the last start of the game.
    virtual void Initialize() = 0;
    virtual void Logout() = 0;
    virtual void OnAppResume() = 0;

    /// Logs in first if necessary. If it fails with AccountAlreadyLinked, the result has the name of the player to whom
    /// the account is linked.
    virtual Networking::NetworkTaskPtr<std::shared_ptr<PlayerData>> LinkAccountAsync() = 0;
    /// Also logs out.
    virtual Networking::NetworkTaskPtr<> UnlinkAsync() = 0;
    /// Removes the link from the other player, and gives it to this one.
    virtual Networking::NetworkTaskPtr<> SwitchAccountAsync() = 0;

    virtual Networking::NetworkTaskPtr<engine::UiSprite> LoadPortrait(std::string userId) = 0;
    /// Tells our server who the player's friends are.
    virtual Networking::NetworkTaskPtr<> ShareUserInfoAsync() = 0;
    /// Always fails.
    virtual Networking::NetworkTaskPtr<> InviteFriends() = 0;
    virtual void OpenPage() = 0;

    /// An error in these two is sent as a bug report, and the caller is not told.
    virtual void LogAppEvent(std::string_view eventName, std::optional<float> valueToSum,
                             const EventParameters& parameters) = 0;
    virtual void LogPurchase(float amount, std::string_view currency, const EventParameters& parameters) = 0;
};

}  // namespace Facebook
