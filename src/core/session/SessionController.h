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

/// The running session of the game: who is logged in, the current match, the pause and the pace. There is one, kept
/// across loads: Grid::SEC. Each of its larger jobs is a class of its own, in `startup` or `match`.
class SessionController : public engine::Component {
public:
    /// On a change only.
    static inline engine::Event<bool> GamePaused;
    /// On a change only, and not for one made during a pause.
    static inline engine::Event<float> TimeScaleEvent;
    /// A location has been loaded and its people stand in their places; the number is the level's.
    static inline engine::Event<int> ClubLoadedEvent;

    /// The window was minimised or has come back; only while the game is loaded.
    static inline engine::Event<bool> ApplicationPaused;

    /// Makes the session, or gives the one there is. Nothing is loaded before Begin.
    static SessionController& Create();

    SessionController();
    ~SessionController() override;

    // Logging in and out

    /// Loads the game for the stored player, or else opens the start view.
    void Begin();

    // The choices of the start view.
    void StartWithCredentials(std::int32_t server, std::string login, std::string password);
    void StartWithAutoLogin(std::int32_t server);
    void StartWithAuthType(std::int32_t server, std::string authType);

    bool IsLoggedIn() const;
    /// From the end of the loading screen until UnloadGame.
    bool IsGameLoaded() const;
    /// None while nobody is logged in.
    const std::optional<Session::ProfileInfo>& CurrentProfile() const;
    /// That of Grid::PLC, but none after a log-out as before a log-in.
    std::shared_ptr<PlayerData> Player() const;

    /// Unloads the game and loads it anew: the way out of any error.
    void ReloadGame();
    /// Ends on the start view.
    void Logout();
    /// Begins the career anew, with the same login.
    void ResetAccount();
    /// Continues as the player to whom the social network's account is linked.
    void SwitchToFacebookAccount();
    /// Brings everything back to how it was before the log-in.
    void UnloadGame();

    static Networking::NetworkTaskPtr<Session::ProfileInfo> LoadCloudProfileAsync();
    static Networking::NetworkTaskPtr<> SaveCloudProfileAsync(Session::ProfileInfo profile);
    static Networking::NetworkTaskPtr<> PlatformLoginAsync();
    /// Canceled when there is nothing to link, as on this platform.
    static engine::Task<Networking::ErrorCode> AutoLinkAsync();

    // Upkeep

    Session::InboxPolling& InboxPolling() const { return *_inboxPolling; }

    /// Checks the session as after a long absence, which began at `suspendTime`.
    void WakeUp(std::int64_t suspendTime);
    static void Quit();

    /// For the environment, once a location's scene stands: puts camera and characters into it.
    engine::Routine LevelLoadedRoutine(int level);
    /// Runs once, at the end of the next LevelLoadedRoutine.
    std::function<void()> OnLevelLoadedAction;

    // The match, the pause and the pace

    /// The match being prepared or played; none in the club, and from the moment the match ends.
    std::shared_ptr<MatchInfo> CurrentMatch;

    /// The three ways onto the court: a start of some kind, what all of those share, and a recording.
    Session::MatchStarter& Matches() const { return *_matches; }
    Session::PreMatch& PreMatch() const { return *_preMatch; }
    Session::Replays& Replays() const { return *_replays; }

    /// Leaves the court, once the result has been confirmed. The players rest in the club where they have played.
    void SwitchToAfterMatchState();
    void SwitchToClubStateAndReturnToMyClub();
    /// For a match that the player has left alone too long. One that has not begun is ended by a reload.
    void InterruptCurrentMatchOrReload();
    /// False for the failures of the network that another try may mend.
    static bool ErrorRequiresGameReloading(Networking::ErrorCode errorCode);

    /// Nobody watches, so the referee does not wait for the characters to walk back.
    bool IsMatchSimulation = false;

    ::ArcadeGamemodeController ArcadeGamemodeController;
    RecordReplayLookController ReplayLookController;

    /// Every match but a replay ends paused.
    bool IsGamePaused() const { return static_cast<bool>(_pause); }
    void SetGamePaused(bool isPaused);

    /// Holds the game still like the pause, but tells nobody.
    bool IsOverlayActive() const { return _isOverlayActive; }
    void SetOverlayActive(bool isActive);

    /// The pace of the game while nothing holds it.
    float TimeScale() const { return _timeScale; }
    /// A new scale lets the game run under an overlay, until the pause or the overlay is set again.
    void SetTimescale(float timeScale);
    void UpdateTimeScale();

    /// Makes the character look like that player, racket in hand. It keeps the profile that it has.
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

    // Components of the session's object.
    Session::MatchStarter* _matches = nullptr;
    Session::PreMatch* _preMatch = nullptr;
    Session::Replays* _replays = nullptr;

    engine::Clock::Hold _pause, _overlay;
    bool _isOverlayActive = false;
    float _timeScale = 1;
};
