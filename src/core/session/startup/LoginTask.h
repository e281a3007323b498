#pragma once

#include "backend/tasks/AbstractNetworkTask.h"
#include "core/session/ProfileInfo.h"

namespace Session {

/// Logs a profile in on its server. It tries these ways until one works: the stored session, the profile's provider or
/// the social network, login and password, and finally a new account with that login and password.
class LoginTask : public Networking::AbstractNetworkTask<ProfileInfo> {
public:
    explicit LoginTask(ProfileInfo profile) : _profile(std::move(profile)) {}

    /// The server was not reached, so it is not known whether the account exists.
    static bool IsConnectionError(Networking::ErrorCode code);

    bool Cancel() override;

private:
    void Start() override { _routine = Run(LogIn()); }

    engine::Routine LogIn();
    engine::Routine LogInWithProvider();
    engine::Routine LogInWithFacebook();
    engine::Routine LogInWithCredentials();
    /// Waits while the player can still quit: a server that has lost their career would get a new one from here on. The
    /// game's own server is looked at before the session starts.
    engine::Routine AskWhoeverHasPlayed();
    /// For an automatic account that this server knows with another password. The player may have played here when the
    /// server had another address, or with the password of the game's own server. No such password is sent before the
    /// player has agreed.
    engine::Routine LogInAsElsewhere();
    void Succeed(ProfileInfo profile);

    const ProfileInfo _profile;
    engine::Handle _routine;
};

}  // namespace Session
