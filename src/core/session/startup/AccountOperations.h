#pragma once

#include <cstdint>
#include <string>

#include "engine/scene/Routine.h"

class SessionController;

namespace Session {

class GameLoader;

/// All ways to log in and out. SessionController describes them.
class AccountOperations {
public:
    AccountOperations(SessionController& session, GameLoader& loader) : _session(session), _loader(loader) {}

    void StartWithCredentials(std::int32_t server, std::string login, std::string password);
    void StartWithAutoLogin(std::int32_t server);
    void StartWithAuthType(std::int32_t server, std::string authType);

    void SwitchToFacebookAccount();
    void Logout();
    void ResetAccount();
    void ReloadGame();

private:
    void RequireActive() const;
    void RequireLoggedIn() const;
    void RequireLoggedOut() const;

    engine::Routine SwitchToFacebookCoroutine();
    engine::Routine LogoutCoroutine();
    engine::Routine ResetAccountCoroutine();

    SessionController& _session;
    GameLoader& _loader;
};

}  // namespace Session
