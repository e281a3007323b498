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

/// Takes the game from the loading screen to the club. It loads the system scenes, the configuration, the profile and
/// the location, and logs the player in. If something fails, the loading screen stays, and a window says why and what
/// the player can do.
class GameLoader {
public:
    explicit GameLoader(SessionController& session) : _session(session) {}

    /// Without a profile it uses the one in the saved game, or the one on this device.
    void Load(std::optional<ProfileInfo> profile = {});

    /// Loads only what the start view needs, and opens that view.
    void AskWhoPlays();

    /// Stops the loading, and forgets who was logged in.
    void Unload();

    bool IsLoggedIn() const { return _currentProfile.has_value(); }
    bool IsGameLoaded() const { return _isGameLoaded; }
    const std::optional<ProfileInfo>& CurrentProfile() const { return _currentProfile; }

private:
    void StartSystemScenes();
    engine::Routine OpenStartView();

    engine::Routine LoadOrShowError(std::optional<ProfileInfo> profile);
    /// If it has succeeded, IsLoggedIn is true afterwards.
    engine::Routine LogIn(std::optional<ProfileInfo> profile);
    engine::Routine LoadPlayer();
    engine::Routine EnterClub(Networking::Messages::GetUserDataResponse userData);

    SessionController& _session;
    Networking::NetworkTaskPtr<> _systemSceneLoadingTask;  // once until the game ends
    engine::Handle _gameLoadingCoroutine;

    std::optional<ProfileInfo> _currentProfile;
    bool _isGameLoaded = false;
};

}  // namespace Session
