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
    std::string TokenString;          // must be kept secret
    engine::DateTime ExpirationTime;  // in local time
    std::vector<std::string> Permissions;
};

/// An answer from the network. Each kind of request sets only some of the members.
struct NetworkAnswer {
    bool IsCancelled = false;
    std::string Error;
    engine::Json Dictionary;
    std::optional<AccessToken> Token;
    std::shared_ptr<const engine::Texture> Texture;
};

/// What the game needs from a social network. Its functions are called on the main thread; its tasks may complete on
/// any thread. They always succeed: a failure is described in the answer.
class ISocialNetwork {
public:
    /// Asks for the user's id and name, and up to 100 friends.
    static constexpr std::string_view UserInfoPath = "/me?fields=id,name,friends.limit(100).fields(name,id)";
    /// To be added to a user's id.
    static constexpr std::string_view PicturePath = "/picture?type=normal";

    virtual ~ISocialNetwork() = default;

    /// None if nobody is logged in.
    std::optional<AccessToken> CurrentToken;

    virtual engine::Task<> Init() = 0;
    virtual bool IsInitialized() const = 0;

    /// Asks the player. If they decline, the answer has no token.
    virtual engine::Task<NetworkAnswer> LogIn(std::vector<std::string> permissions) = 0;
    virtual engine::Task<NetworkAnswer> RefreshToken() = 0;
    virtual void LogOut() = 0;

    virtual engine::Task<NetworkAnswer> Get(std::string_view path) = 0;
    /// Lets the player choose to whom the link and the picture are sent.
    virtual engine::Task<NetworkAnswer> InviteFriends(std::string appLink, std::string pictureUrl) = 0;

    virtual void ActivateApp() = 0;
    virtual void LogAppEvent(std::string_view name, std::optional<float> value, const EventParameters& parameters) = 0;
    virtual void LogPurchase(float amount, std::string_view currency, const EventParameters& parameters) = 0;
};

}  // namespace Facebook
