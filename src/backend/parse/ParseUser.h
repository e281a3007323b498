#pragma once

#include <optional>
#include <string>
#include <string_view>

#include "engine/formats/Json.h"

namespace Networking {

/// The account that is logged in to the server. It is stored as a secret, so that the session continues at the next
/// start.
struct ParseUser {
    std::string ObjectId;
    std::string Username;
    std::string SessionToken;
    std::string UpdatedAt;  // empty if the log-in has created the account
    engine::Json AuthData;  // one entry for each provider

    static constexpr std::string_view Secret = "parse.user";
    /// Changes the name of the secret, so that each server has one of its own.
    static void KeepUnder(std::string secret);

    /// May be called on any thread.
    static std::optional<ParseUser> Current();
    static void SetCurrent(std::optional<ParseUser> user);

    bool IsLinked(std::string_view authType) const { return !AuthData[authType].IsNull(); }

    /// The form in which an object's field refers to this user.
    engine::Json Pointer() const {
        return engine::Json::Object{{"__type", "Pointer"}, {"className", "_User"}, {"objectId", ObjectId}};
    }

    template <class V> static void Fields(V& v) {
        v("objectId", &ParseUser::ObjectId);
        v("username", &ParseUser::Username);
        v("sessionToken", &ParseUser::SessionToken);
        v("updatedAt", &ParseUser::UpdatedAt);
        v("authData", &ParseUser::AuthData);
    }
};

}  // namespace Networking
