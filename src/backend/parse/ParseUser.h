#pragma once

#include <optional>
#include <string>
#include <string_view>

#include "engine/formats/Json.h"

namespace Networking {

/// The account that is logged in to the server. It is kept among the secrets, so that a session outlives the run.
struct ParseUser {
    std::string ObjectId;
    std::string Username;
    std::string SessionToken;
    engine::Json AuthData;  // by provider

    static constexpr std::string_view Secret = "parse.user";
    /// For a server of which the secret of that name must not hear.
    static void KeepUnder(std::string secret);

    /// Any thread may ask.
    static std::optional<ParseUser> Current();
    static void SetCurrent(std::optional<ParseUser> user);

    bool IsLinked(std::string_view authType) const { return !AuthData[authType].IsNull(); }

    /// How an object's field names this user.
    engine::Json Pointer() const {
        return engine::Json::Object{{"__type", "Pointer"}, {"className", "_User"}, {"objectId", ObjectId}};
    }

    template <class V> static void Fields(V& v) {
        v("objectId", &ParseUser::ObjectId);
        v("username", &ParseUser::Username);
        v("sessionToken", &ParseUser::SessionToken);
        v("authData", &ParseUser::AuthData);
    }
};

}  // namespace Networking
