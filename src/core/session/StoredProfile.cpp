#include "core/session/StoredProfile.h"

#include "backend/account/BackendManager.h"
#include "engine/platform/Device.h"
#include "engine/storage/Prefs.h"
#include "engine/storage/Secrets.h"

using engine::Prefs;
using engine::Secrets;

namespace Session {
namespace {

constexpr std::string_view LoginKey = "email";
constexpr std::string_view ServerKey = "server";
constexpr std::string_view AuthTypeKey = "authtype";
constexpr std::string_view IsAuthenticatedKey = "isauthenticated";
constexpr std::string_view UseAutoLoginKey = "use_auto_login";

constexpr std::string_view PasswordSecret = "pass";
constexpr std::string_view AutomaticPasswordSecret = "installation.pass";

std::string AutomaticPassword() {
    if (const std::optional<std::string> kept = Secrets::Get(AutomaticPasswordSecret)) return *kept;

    std::string password = engine::Device::NewRandomId();
    Secrets::Set(AutomaticPasswordSecret, password);
    return password;
}

}  // namespace

ProfileInfo StoredProfile::LoadLocalProfile() {
    const ProfileInfo stored{CachedServer(), Prefs::GetString(AuthTypeKey), CachedLogin(), CachedPassword()};
    const bool isComplete =
        !stored.Login.empty() && !stored.Password.empty() && BackendManager::GetServerInfo(stored.ServerId);
    if (!stored.AuthType.empty() || isComplete) return stored;

    return {.ServerId = KnownOrDefault(stored.ServerId),
            .Login = engine::Device::InstallationId(),
            .Password = AutomaticPassword()};
}

void StoredProfile::SaveLocalProfile(const ProfileInfo& profile) {
    Prefs::SetString(LoginKey, profile.Login);
    Secrets::Set(PasswordSecret, profile.Password);
    Prefs::SetInt(ServerKey, profile.ServerId);
    Prefs::SetString(AuthTypeKey, profile.AuthType);
    Prefs::Save();
}

std::string StoredProfile::PasswordFor(const std::string& login) {
    if (login == engine::Device::InstallationId()) return AutomaticPassword();
    return login == CachedLogin() && !CachedPassword().empty() ? CachedPassword() : login;
}

bool StoredProfile::HasLostPassword() {
    return !CachedLogin().empty() && CachedPassword().empty() && Prefs::GetString(AuthTypeKey).empty();
}

std::string StoredProfile::CachedLogin() {
    return Prefs::GetString(LoginKey);
}

std::string StoredProfile::CachedPassword() {
    return Secrets::Get(PasswordSecret).value_or("");
}

std::int32_t StoredProfile::CachedServer() {
    return Prefs::GetInt(ServerKey, -1);
}

std::int32_t StoredProfile::KnownOrDefault(std::int32_t serverId) {
    return BackendManager::GetServerInfo(serverId) ? serverId : DefaultServer;
}

bool StoredProfile::CachedIsAuthenticated() {
    return Prefs::GetInt(IsAuthenticatedKey) == 1;
}

void StoredProfile::SetIsAuthenticated(bool isAuthenticated) {
    Prefs::SetInt(IsAuthenticatedKey, isAuthenticated);
    Prefs::Save();
}

bool StoredProfile::CachedUseAutoLogin() {
    return Prefs::GetInt(UseAutoLoginKey, 1) == 1;
}

void StoredProfile::ChooseCredentials(std::int32_t server, std::string_view login, std::string_view password) {
    Prefs::SetInt(IsAuthenticatedKey, 0);
    Prefs::SetInt(ServerKey, server);
    Prefs::SetString(LoginKey, login);
    Secrets::Set(PasswordSecret, password);
    Prefs::SetInt(UseAutoLoginKey, 0);
    Prefs::Save();
}

void StoredProfile::ChooseWithoutCredentials(std::int32_t server, bool useAutoLogin) {
    Prefs::Delete(IsAuthenticatedKey);
    Prefs::SetInt(UseAutoLoginKey, useAutoLogin);
    Prefs::SetInt(ServerKey, server);
    ForgetCredentials();
}

void StoredProfile::ForgetCredentials() {
    Prefs::Delete(LoginKey);
    Secrets::Delete(PasswordSecret);
    Prefs::Save();
}

void StoredProfile::ForgetAll() {
    for (const std::string_view key : {IsAuthenticatedKey, ServerKey, AuthTypeKey}) Prefs::Delete(key);
    Prefs::SetInt(UseAutoLoginKey, 0);
    ForgetCredentials();
}

}  // namespace Session
