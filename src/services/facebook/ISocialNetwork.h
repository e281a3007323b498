#pragma once

#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/DateTime.h"
#include "engine/formats/Json.h"
#include "engine/tasks/Task.h"

class EventParameters;
namespace engine {
class Texture;
}

namespace Facebook {

struct AccessToken {
    std::string UserId;
    std::string TokenString;          // a secret
    engine::DateTime ExpirationTime;  // local time
    std::vector<std::string> Permissions;
};

/// What the network has answered. Each request fills the members that concern it.
struct NetworkAnswer {
    bool IsCancelled = false;
    std::string Error;
    engine::Json Dictionary;
    std::optional<AccessToken> Token;
    std::shared_ptr<const engine::Texture> Texture;
};

/// What the game needs of a social network. It is called on the main thread; its tasks succeed on any thread, and tell
/// of failures in the answer.
class ISocialNetwork {
public:
    /// The user's id and name, and up to 100 friends.
    static constexpr std::string_view UserInfoPath = "/me?fields=id,name,friends.limit(100).fields(name,id)";
    /// Follows a user's id.
    static constexpr std::string_view PicturePath = "/picture?type=normal";

    virtual ~ISocialNetwork() = default;

    /// None while nobody is logged in.
    std::optional<AccessToken> CurrentToken;

    virtual engine::Task<> Init() = 0;
    virtual bool IsInitialized() const = 0;

    /// Asks the player. There is no token in the answer when they decline.
    virtual engine::Task<NetworkAnswer> LogIn(std::vector<std::string> permissions) = 0;
    virtual engine::Task<NetworkAnswer> RefreshToken() = 0;
    virtual void LogOut() = 0;

    virtual engine::Task<NetworkAnswer> Get(std::string_view path) = 0;
    /// Lets the player choose whom to send the link and the picture.
    virtual engine::Task<NetworkAnswer> InviteFriends(std::string appLink, std::string pictureUrl) = 0;

    virtual void ActivateApp() = 0;
    virtual void LogAppEvent(std::string_view name, std::optional<float> value, const EventParameters& parameters) = 0;
    virtual void LogPurchase(float amount, std::string_view currency, const EventParameters& parameters) = 0;
};

}  // namespace Facebook
