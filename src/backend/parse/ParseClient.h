#pragma once

#include <cstdint>
#include <functional>
#include <optional>
#include <stop_token>
#include <string>
#include <string_view>

#include "backend/messages/FileReference.h"
#include "backend/parse/ParseUser.h"
#include "engine/base/DateTime.h"
#include "engine/base/Event.h"
#include "engine/net/HttpMessage.h"
#include "engine/tasks/Task.h"

namespace Networking {

struct CallOptions {
    std::int64_t Timeout = 30'000;  // milliseconds of the engine's real time, or engine::NoTimeout
    std::stop_token Cancellation;
    std::function<void(float)> OnUploadProgress;  // from 0 to 1, once a frame
};

/// A thin client of the Parse REST protocol. Main thread only; its tasks complete there, in a later frame.
///
/// GetErrorCode reads a failure: its Code is the server's, 1 for anything unreadable, or one of these.
class ParseClient {
public:
    static constexpr std::int32_t NoConnection = -1;
    static constexpr std::int32_t NotTrusted = -2;  // the server's certificate is not valid
    static constexpr std::int32_t Moved = -3;       // the server sends the game to another host

    static constexpr std::string_view Facebook = "facebook";

    /// Asks a sign-in provider for the data that prove an account of its own.
    using Provider = std::function<engine::Task<engine::Json>()>;

    /// A server has reported success with a body that is no JSON object.
    static inline engine::Event<const engine::HttpHeaders&> BadHeaders;

    static void Initialize(std::string applicationId, std::string clientKey, std::string serverUrl);
    static void RegisterProvider(const std::string& authType, Provider provider);
    static bool HasProvider(const std::string& authType);

    // Each of these three makes its user the ParseUser::Current.
    static engine::Task<> SignUp(std::string_view username, std::string_view password);
    static engine::Task<> LogIn(std::string_view username, std::string_view password);
    /// An account that the server does not know yet gets a new user.
    static engine::Task<> LogInWith(std::string_view authType, engine::Json authData);

    /// The user is forgotten at once, whatever the server will answer.
    static engine::Task<> LogOut();

    static engine::Task<> LinkWith(std::string_view authType, engine::Json authData);
    static engine::Task<> UnlinkFrom(std::string_view authType) { return LinkWith(authType, nullptr); }

    /// The auth data of a registered provider.
    static engine::Task<engine::Json> Authenticate(const std::string& authType);
    static engine::Json FacebookAuthData(std::string_view userId, std::string_view token, engine::DateTime expiration);

    /// Outside the request queue: no envelope, no second attempt, no window. The result is what the function returned.
    static engine::Task<engine::Json> CallFunction(std::string_view name, const engine::Json& arguments,
                                                   CallOptions options = {});

    static engine::Task<FileReference> SaveFile(std::string_view name, engine::Bytes content, CallOptions options = {});
    static engine::Task<> CreateObject(std::string_view className, const engine::Json& fields);

    static engine::Task<> SaveInstallation();
    /// Before Initialize it waits for that call.
    static void TrackAppOpened();

    /// Whether an address from a server may be fetched: a "file:" address, for one, may not.
    static bool IsWebAddress(std::string_view url) { return url.starts_with("http://") || url.starts_with("https://"); }
};

}  // namespace Networking
