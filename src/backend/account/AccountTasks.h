#pragma once

#include <cstdint>
#include <string>

#include "backend/tasks/AbstractNetworkTask.h"
#include "core/session/ProfileInfo.h"
#include "data/profile/UserRegionInfo.h"
#include "engine/formats/Json.h"

// The single steps of logging in and out. Session::LoginTask decides which of them to take.

namespace Networking {

/// Logs whoever is there out, of the social network too, and then logs in with a password.
class LoginTask : public AbstractNetworkTask<> {
public:
    LoginTask(std::int32_t serverId, std::string userName, std::string password)
        : _serverId(serverId), _userName(std::move(userName)), _password(std::move(password)) {}

private:
    void Start() override { Run(LogIn()); }
    engine::Routine LogIn();

    const std::int32_t _serverId;
    const std::string _userName, _password;
};

/// Makes an account, and logs in to it.
class SignUpTask : public AbstractNetworkTask<> {
public:
    SignUpTask(std::int32_t serverId, std::string userName, std::string password)
        : _serverId(serverId), _userName(std::move(userName)), _password(std::move(password)) {}

private:
    void Start() override { Run(SignUp()); }
    engine::Routine SignUp();

    const std::int32_t _serverId;
    const std::string _userName, _password;
};

/// Tells whether the kept session serves this profile. It never fails: a session counts as good until the server
/// rejects its token.
class CheckSessionTask : public AbstractNetworkTask<bool> {
public:
    explicit CheckSessionTask(Session::ProfileInfo profile) : _profile(std::move(profile)) {}

private:
    void Start() override { Run(Check()); }
    engine::Routine Check();

    const Session::ProfileInfo _profile;
};

class ParseLoginWithFacebookTask : public AbstractNetworkTask<Session::ProfileInfo> {
public:
    explicit ParseLoginWithFacebookTask(engine::Json authData) : _authData(std::move(authData)) {}

private:
    void Start() override { Run(LogIn()); }
    engine::Routine LogIn();

    const engine::Json _authData;
};

class ParseLogoutTask : public AbstractNetworkTask<> {
    void Start() override { Run(LogOut()); }
    engine::Routine LogOut();
};

/// Completes at once, with the region and the language of the device's locale.
class GetUserRegionTask : public AbstractNetworkTask<Data::UserRegionInfo> {
    void Start() override;
};

}  // namespace Networking
