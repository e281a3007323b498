#pragma once

#include <cstdint>
#include <string>

#include "backend/tasks/AbstractNetworkTask.h"
#include "core/session/ProfileInfo.h"
#include "data/profile/UserRegionInfo.h"
#include "engine/formats/Json.h"

// Tasks for the steps of logging in and out. Session::LoginTask decides which of them are needed.

namespace Networking {

/// Logs out whoever is logged in, also from the social network, and then logs in with a password.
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

/// Creates an account, and logs in to it.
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

/// Tells whether the stored session belongs to this profile. It never fails: a session counts as valid until the server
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

/// Completes at once, with the region and the language from the device's settings.
class GetUserRegionTask : public AbstractNetworkTask<Data::UserRegionInfo> {
    void Start() override;
};

}  // namespace Networking
