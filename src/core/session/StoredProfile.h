#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "core/session/ProfileInfo.h"

namespace Session {

/// What the device remembers of who plays on it. Passwords are among the secrets, the rest is in the preferences;
/// every change is saved at once. Each server has its own, and is told nothing of the others'.
///
/// A player who never chose credentials has the automatic account: its login is the installation's id, its password a
/// random secret that outlives every log-out.
class StoredProfile {
public:
    static constexpr std::int32_t DefaultServer = 0;

    /// The stored profile, or else the automatic account.
    static ProfileInfo LoadLocalProfile();
    static void SaveLocalProfile(const ProfileInfo& profile);

    /// For a login that came without its password, from a provider or the saved game: the one that this device knows,
    /// or else the login itself, which opens nothing.
    static std::string PasswordFor(const std::string& login);

    /// What opened the player's account on another server.
    struct Elsewhere {
        std::string Address;  // empty for the game's own server
        std::string Login, Password;
    };
    /// While the game is joined to a server: the others on which somebody has played here. Only a player who knows this
    /// server may say that something of theirs goes there. The game's own comes last: its automatic password once went
    /// to every server.
    static std::vector<Elsewhere> OtherServers();
    static void KeepAutomaticPassword(std::string_view password);

    /// Whether the password of whoever played last is gone, as it is when the file of the secrets was damaged. The
    /// automatic account has lost its login with it, so playing on begins a new career.
    static bool HasLostPassword();

    static std::string CachedLogin();
    static std::string CachedPassword();
    /// -1 when none is stored.
    static std::int32_t CachedServer();
    static std::int32_t KnownOrDefault(std::int32_t serverId);

    /// Whether the last log-in succeeded.
    static bool CachedIsAuthenticated();
    static void SetIsAuthenticated(bool isAuthenticated);
    static bool CachedUseAutoLogin();

    /// Otherwise the start view asks first.
    static bool StartsByItself() { return CachedIsAuthenticated() || !CachedLogin().empty() || CachedUseAutoLogin(); }

    // The choices of the start view.
    static void ChooseCredentials(std::int32_t server, std::string_view login, std::string_view password);
    static void ChooseWithoutCredentials(std::int32_t server, bool useAutoLogin);

    static void ForgetCredentials();
    /// For a log-out: the next run opens the start view.
    static void ForgetAll();
};

}  // namespace Session
