#pragma once

#include "backend/tasks/AbstractNetworkTask.h"
#include "core/session/ProfileInfo.h"

namespace Session {

/// Turns a profile into a session on its server. It takes the first way that works: the kept session, the profile's
/// provider or the social network, login and password, and at last a sign-up with these two.
class LoginTask : public Networking::AbstractNetworkTask<ProfileInfo> {
public:
    explicit LoginTask(ProfileInfo profile) : _profile(std::move(profile)) {}

    /// The server was not reached, so nothing is known of the account.
    static bool IsConnectionError(Networking::ErrorCode code);

    bool Cancel() override;

private:
    void Start() override { _routine = Run(LogIn()); }

    engine::Routine LogIn();
    engine::Routine LogInWithProvider();
    engine::Routine LogInWithFacebook();
    engine::Routine LogInWithCredentials();
    /// For an automatic account that this server knows with another password: the player may have played here under
    /// another address, or with the own server's password. Before the player says so, none of them goes out.
    engine::Routine LogInAsElsewhere();
    void Succeed(ProfileInfo profile);

    const ProfileInfo _profile;
    engine::Handle _routine;
};

}  // namespace Session
