#pragma once

#include <memory>

#include "core/session/ProfileInfo.h"
#include "engine/scene/Clock.h"
#include "engine/scene/Component.h"
#include "match/referee/modes/ArcadeGamemodeController.h"
#include "recording/replay/RecordReplayLookController.h"

class Character;
struct MatchInfo;
struct PlayerData;

/// The running session of the game: its current match, its pause and its pace. There is one: Grid::SEC.
class SessionController : public engine::Component {
public:
    /// On a change only.
    static inline engine::Event<bool> GamePaused;
    /// On a change only, and not for one made during a pause.
    static inline engine::Event<float> TimeScaleEvent;
    /// A location has been loaded and its people stand in their places; the number is the level's.
    static inline engine::Event<int> ClubLoadedEvent;

    /// The match being prepared or played; none in the club, and from the moment the match ends.
    std::shared_ptr<MatchInfo> CurrentMatch;

    /// Nobody watches, so the referee does not wait for the characters to walk back.
    bool IsMatchSimulation = false;

    ::ArcadeGamemodeController ArcadeGamemodeController;
    RecordReplayLookController ReplayLookController;

    /// None while nobody is logged in.
    const std::optional<Session::ProfileInfo>& CurrentProfile() const { return _currentProfile; }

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

private:
    void OnMatchEnded();

    std::optional<Session::ProfileInfo> _currentProfile;
    engine::Clock::Hold _pause, _overlay;
    bool _isOverlayActive = false;
    float _timeScale = 1;
};
