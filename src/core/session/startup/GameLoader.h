#pragma once

#include <memory>
#include <optional>

#include "backend/tasks/INetworkTask.h"
#include "core/session/ProfileInfo.h"
#include "engine/scene/Routine.h"

class SessionController;
struct PlayerData;
namespace Networking::Messages {
struct GetUserDataResponse;
}

namespace Session {

/// Takes the game from the loading screen to the club: system scenes, configuration, log-in, profile, location. Where
/// it cannot go on it leaves the loading screen up, under a window that tells why and leads on.
class GameLoader {
public:
    explicit GameLoader(SessionController& session) : _session(session) {}

    /// Without a profile it takes that of the saved game, or else the device's own.
    void Load(std::optional<ProfileInfo> profile = {});

    /// Loads only what the start view needs, and opens it.
    void AskWhoPlays();

    /// Stops a load, and forgets who was logged in.
    void Unload();

    bool IsLoggedIn() const { return _currentProfile.has_value(); }
    bool IsGameLoaded() const { return _isGameLoaded; }
    const std::optional<ProfileInfo>& CurrentProfile() const { return _currentProfile; }

private:
    void StartSystemScenes();
    engine::Routine OpenStartView();

    engine::Routine LoadOrShowError(std::optional<ProfileInfo> profile);
    /// Has succeeded if IsLoggedIn afterwards.
    engine::Routine LogIn(std::optional<ProfileInfo> profile);
    engine::Routine LoadPlayer();
    engine::Routine EnterClub(Networking::Messages::GetUserDataResponse userData);

    SessionController& _session;
    Networking::NetworkTaskPtr<> _systemSceneLoadingTask;  // once in a run
    engine::Handle _gameLoadingCoroutine;

    std::optional<ProfileInfo> _currentProfile;
    bool _isGameLoaded = false;
};

}  // namespace Session
