#pragma once

#include <functional>
#include <memory>
#include <optional>

#include "backend/tasks/INetworkTask.h"
#include "core/session/ProfileInfo.h"
#include "engine/scene/Clock.h"
#include "engine/scene/Component.h"
#include "engine/tasks/Task.h"
#include "match/referee/modes/ArcadeGamemodeController.h"
#include "recording/replay/RecordReplayLookController.h"

class Character;
class PlayerController;
struct MatchInfo;
struct PlayerData;
namespace Session {
class AccountOperations;
class GameLoader;
class InboxPolling;
class MatchStarter;
class PreMatch;
class Replays;
class Suspension;
}  // namespace Session

/// The session of the running game: who is logged in, the current match, the pause and the speed of the game. There is
/// one, and it stays when scenes are loaded: Grid::SEC. Its larger tasks are classes of their own, in `startup` and
/// `match`.
class SessionController : public engine::Component {
public:
    /// Raised only when the state changes.
    static inline engine::Event<bool> GamePaused;
    /// Raised only when the speed changes, and not during a pause.
    static inline engine::Event<float> TimeScaleEvent;
    /// Raised when a location has been loaded and its people are in their places. The number is that of the level.
    static inline engine::Event<int> ClubLoadedEvent;

    /// Raised when the window is minimised or comes back, but only while the game is loaded.
    static inline engine::Event<bool> ApplicationPaused;

    /// Makes the session, or returns the existing one. Nothing is loaded before Begin.
    static SessionController& Create();

    SessionController();
    ~SessionController() override;

    // Logging in and out

    /// Loads the game for the stored player. If there is none, opens the start view.
    void Begin();

    // What the player can choose in the start view.
    void StartWithCredentials(std::int32_t server, std::string login, std::string password);
    void StartWithAutoLogin(std::int32_t server);
    void StartWithAuthType(std::int32_t server, std::string authType);

    bool IsLoggedIn() const;
    /// True from the end of the loading screen until UnloadGame.
    bool IsGameLoaded() const;
    /// None if nobody is logged in.
    const std::optional<Session::ProfileInfo>& CurrentProfile() const;
    /// The profile in Grid::PLC, but none if nobody is logged in.
    std::shared_ptr<PlayerData> Player() const;

    /// Unloads the game and loads it again. This helps after any error.
    void ReloadGame();
    /// Ends in the start view.
    void Logout();
    /// Starts the career again from the beginning, with the same login.
    void ResetAccount();
    /// Continues as the player whose account is linked to the social network.
    void SwitchToFacebookAccount();
    /// Brings everything back to the state before the login.
    void UnloadGame();

    static Networking::NetworkTaskPtr<Session::ProfileInfo> LoadCloudProfileAsync();
    static Networking::NetworkTaskPtr<> SaveCloudProfileAsync(Session::ProfileInfo profile);
    static Networking::NetworkTaskPtr<> PlatformLoginAsync();
    /// Cancelled if there is nothing to link, as on this platform.
    static engine::Task<Networking::ErrorCode> AutoLinkAsync();

    // Upkeep

    Session::InboxPolling& InboxPolling() const { return *_inboxPolling; }

    /// Checks the session as after a long absence, which began at `suspendTime`.
    void WakeUp(std::int64_t suspendTime);
    static void Quit();

    /// Called when the scene of a location has been loaded: puts the camera and the characters into it.
    engine::Routine LevelLoadedRoutine(int level);
    /// Runs once, at the end of the next LevelLoadedRoutine.
    std::function<void()> OnLevelLoadedAction;

    // The match, the pause and the pace

    /// The match that is being prepared or played. None in the club, and as soon as the match has ended.
    std::shared_ptr<MatchInfo> CurrentMatch;

    /// Three parts of the way to the court: how a kind of match starts, what all matches do next, and recordings.
    Session::MatchStarter& Matches() const { return *_matches; }
    Session::PreMatch& PreMatch() const { return *_preMatch; }
    Session::Replays& Replays() const { return *_replays; }

    /// Leaves the court when the player has confirmed the result. The players rest in the club in which they played.
    void SwitchToAfterMatchState();
    void SwitchToClubStateAndReturnToMyClub();
    /// For a match that the player has left alone for too long. If it has not begun yet, the game is reloaded.
    void InterruptCurrentMatchOrReload();
    /// False for a failure of the network that another try may solve.
    static bool ErrorRequiresGameReloading(Networking::ErrorCode errorCode);

    /// Nobody watches, so the referee does not wait until the characters have walked back.
    bool IsMatchSimulation = false;

    ::ArcadeGamemodeController ArcadeGamemodeController;
    RecordReplayLookController ReplayLookController;

    /// After every match except a replay, the game is paused.
    bool IsGamePaused() const { return static_cast<bool>(_pause); }
    void SetGamePaused(bool isPaused);

    /// Stops the game like the pause, but raises no event.
    bool IsOverlayActive() const { return _isOverlayActive; }
    void SetOverlayActive(bool isActive);

    /// The speed of the game while nothing stops it.
    float TimeScale() const { return _timeScale; }
    /// A new speed lets the game run even under an overlay, until the pause or the overlay is set again.
    void SetTimescale(float timeScale);
    void UpdateTimeScale();

    /// Gives the character the looks and the racket of that player. The character keeps its own profile.
    static void SetupCharacter(Character& character, const PlayerData& playerData);

protected:
    void OnCreate() override;
    void OnApplicationPause(bool isPaused) override;
    void OnApplicationQuit() override;

private:
    void OnFrame() override;
    void OnStep() override;
    void OnMatchEnded();

    const std::unique_ptr<PlayerController> _playerController;
    const std::unique_ptr<Session::GameLoader> _loader;
    const std::unique_ptr<Session::AccountOperations> _account;
    const std::unique_ptr<Session::InboxPolling> _inboxPolling;
    const std::unique_ptr<Session::Suspension> _suspension;

    // Components of the same scene object as the session.
    Session::MatchStarter* _matches = nullptr;
    Session::PreMatch* _preMatch = nullptr;
    Session::Replays* _replays = nullptr;

    engine::Clock::Hold _pause, _overlay;
    bool _isOverlayActive = false;
    float _timeScale = 1;
};
