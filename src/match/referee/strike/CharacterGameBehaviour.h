#pragma once

#include <functional>
#include <memory>
#include <optional>
#include <string>

#include "core/runtime/StepOrder.h"
#include "core/session/OwnedFixedRoutine.h"
#include "match/character/model/CharacterComponent.h"
#include "match/input/shot/PowerShotController.h"
#include "match/input/shot/ShotCircle.h"
#include "match/input/shot/StaminaController.h"
#include "match/referee/strike/BallReach.h"
#include "match/referee/strike/GameStates.h"
#include "match/referee/strike/ShotEventArgs.h"

struct AutoAdjustmentEventArgs;
struct MatchEndEventArgs;
struct MatchStartEventArgs;
namespace AutoAdjustment {
struct AdjustmentParametrs;
}

struct GameStateUpdateEventArgs {
    GameStates NewGameState;
    GameStates OldGameState;
    PlayerCourtSides CourtSide;
};

/// The rules' side of a character in a match: Character::GameBehaviour. It takes the shots that the commander orders,
/// keeps the character's game state, runs the serve, and tells everybody of every shot.
///
/// BallReach says when the ball can be struck, and BallStrike strikes it. Both characters raise and hear the same
/// events, and tell their own by the court side.
class CharacterGameBehaviour : public CharacterComponent {
public:
    using SetHitPointEventArgs = ::SetHitPointEventArgs;
    using HitBallEventArgs = ::HitBallEventArgs;
    using MissingShootPointEventArgs = ::MissingShootPointEventArgs;
    using ServeTossEventArgs = ::ServeTossEventArgs;
    using GameStateUpdateEventArgs = ::GameStateUpdateEventArgs;

    // Seconds from the order of a serve's swing to its strike: with and without a toss of its own, and the same when
    // the server bounces the ball first.
    static constexpr float SERVE_ANIMATION_DELAY = 1.4f;
    static constexpr float SERVE_HIT_ANIMATION_DELAY = 0.55f;
    static constexpr float SERVE_WITH_BOUNCE_ANIMATION_DELAY = 3.3f;
    static constexpr float SERVE_WITH_BOUNCE_ALTERNATIVE_ANIMATION_DELAY = 3.1f;

    /// The height at which a rally is opened that begins without a serve.
    static inline float DefaultTopspinShotHeight = 0.7f;

    /// The next or the executed shot point was set or cleared.
    static inline engine::Event<const SetHitPointEventArgs&> SetHitPoint_E;

    /// That side's next shot has got another target through UpdateNextShotPoint.
    static inline engine::Event<PlayerCourtSides, glm::vec3> AimMoved_E;

    /// The ball has passed a character who should have returned it. MissingShootPoint_E follows when no shot was
    /// commanded.
    static inline engine::Event<Ball&> BallMissed;
    static inline engine::Event<const MissingShootPointEventArgs&> MissingShootPoint_E;

    /// The character has struck and the ball flies. Listeners of PreHitBall_E complete the record for those of
    /// HitBall_E.
    static inline engine::Event<HitBallEventArgs&> PreHitBall_E;
    static inline engine::Event<const HitBallEventArgs&> HitBall_E;

    static inline engine::Event<const ServeTossEventArgs&> ServeToss_E;

    /// The character's game state has changed.
    static inline engine::Event<const GameStateUpdateEventArgs&> GameStateUpdate_E;

    /// Set by Character::Init.
    PlayerCourtSides CharacterCourtSide = PlayerCourtSides::None;

    /// Off from the end of a point until the next serve: no shot is accepted and none is struck.
    bool IsExecuteShots = true;

    /// Practice: a serve may be commanded again, and any shot may open a rally.
    bool FreeHits = false;

    bool IsUseShotCircle = true;

    /// For lessons: with the first, whatever is aimed in lands in; with the second, the next return that could miss
    /// does miss.
    bool IsNeverMiss = false;
    bool ForceShotCircleMissOnNextOpportunity = false;

    /// The top character bounces the ball before a serve that it does not hesitate over.
    bool UseServeBounceAnimationForOpponent = true;

    /// For developers: the serve is struck as if the ball came at this speed.
    bool UseCustomPreviousSpeedForServe = false;
    float CustomPreviousSpeedForServe = 0;

    /// The type of the shot that is being prepared or was just played.
    ShotTypes CurrentShotType = ShotTypes::None;

    /// From the start of the player's toss until the swing is ordered.
    bool IsTossBallForServe = false;

    void Init(Character& character) override;
    int Order() const override { return StepOrder::MatchBehaviour; }

    ::ShotCircle& ShotCircle() { return _shotCircle; }
    ::PowerShotController& PowerShotController() { return _powerShotController; }
    ::StaminaController& StaminaController() { return _staminaController; }

    // The game state

    GameStates GameState() const { return _gameState; }
    void SetGameState(GameStates state);

    /// The referee tells both characters at every new serve whether they serve.
    void SetServeMode(bool isMyServe);

    /// Takes the character out of the rally, as a decided point does: it strikes nothing until the next serve.
    void AbandonRally() { OnGoal(); }

    /// Sets the state, and the character does not serve any more.
    void ForceGameState(GameStates state);

    /// The motion system calls this when the swing is over.
    void OnShotEnd();

    /// True while the character is to serve this point and has not struck yet.
    bool IsServe() const { return _isServe; }
    bool IsBottomPlayer() const { return CharacterCourtSide == PlayerCourtSides::BottomPlayer; }
    bool IsTopPlayer() const { return CharacterCourtSide == PlayerCourtSides::TopPlayer; }
    bool IsAgentCanActing() const { return _gameState != GameStates::NotInGame; }

    // Shots

    /// Accepts a commanded shot in place of the one before. Ignored while shots are off, and as a second aim for one
    /// serve.
    void SetNextHitPoint(std::shared_ptr<ShotPoint> shotPoint);

    /// Moves the aim of the next shot, if there is one. It stays the same shot: no SetHitPoint_E.
    void UpdateNextShotPoint(glm::vec3 position);

    /// The commanded shot and the one just played; either may be none.
    const std::shared_ptr<ShotPoint>& NextShotPoint() const { return _nextShotPoint; }
    const std::shared_ptr<ShotPoint>& ExecutedShotPoint() const { return _executedShotPoint; }
    bool HasExecutedOrNextHitPoint() const { return _nextShotPoint || _executedShotPoint; }
    ShotTypes NextShotType() const { return _nextShotPoint ? _nextShotPoint->ShotType : ShotTypes::Undefined; }
    glm::vec3 NextHitPointPositionOrDefault() const;

    /// The area in which the character's shot must land.
    Area& TargetShotArea() const;

    bool IsPointInRacketOrCharacterBodyDepthBuffer(glm::vec3 position, bool& isBehind) const {
        return _reach.IsPointInRacketOrCharacterBodyDepthBuffer(position, isBehind);
    }

    /// The shot at the coming ball was commanded too late: a miss is then no fault of the planner.
    bool IsAimedAfterPlannedHit() const { return _reach.IsAimedAfterPlannedHit(); }

    void ResetHitPoints(bool onlyExecutedReset);

    /// For replays. ApplyCurrentPoints makes the executed point, or else the next one, the next; SetHitPoints sets all
    /// as they were recorded.
    void ApplyCurrentPoints();
    void SetHitPoints(std::optional<glm::vec3> next, std::optional<glm::vec3> executed,
                      std::optional<glm::vec3> actual);

    /// Two lines for reports.
    std::string GetShotPointsLog() const;

    // The serve. The first three do nothing unless the referee has given it to this side.

    void ServeHit(float precision, float power, glm::vec3 servePoint, TimingState timing, ShotInputType inputType);

    /// Serves as ServeHit does. A character that is walking stops first.
    void DelayedServeHit(float precision, float power, glm::vec3 servePoint, TimingState timing);

    void TryCreateFakeBallInHand() const;

    /// Tosses the ball for a serve. A character that is walking stops first.
    void OnServeTossStart();

    /// The toss was not struck: the character catches the ball.
    void OnServeTossEnd();

    /// Forgets the serve or the toss that waits for the character to stop.
    void CancelServeShotCallback() { _serveAction = nullptr; }

protected:
    void OnEnable() override;
    void OnDisable() override;
    void OnDestroy() override;
    void OnStep() override;

private:
    friend class BallStrike;

    void Subscribe();
    void OnMatchStart(const MatchStartEventArgs& start);
    void OnMatchEnd(const MatchEndEventArgs& end);
    void OnNewServe();
    void OnGoal();
    void OnBallOnGround(PlayerCourtSides hitFromSide);
    void OnBallOutOfGame();
    void OnBallDead();
    void OnHitBall(const HitBallEventArgs& hit);
    void DetectGameState(const SetHitPointEventArgs& shot);
    void OnAutoAdjustment(const AutoAdjustmentEventArgs& adjustment);
    void OnMotionEnd();

    bool IsAwaitingBall() const;
    void LeaveGame();
    void ForgetExecutedShot();
    void ForgetShots();
    void StopAllFixedCoroutines();

    void AdjustShotType(ShotPoint& shotPoint);
    void SetShotTypeFromAdjustmentParametrs(ShotPoint& shotPoint, const AutoAdjustment::AdjustmentParametrs& plan);
    void ReportServeOutOfTurn() const;
    void OpenShotCircle(const ShotPoint& shotPoint, bool isFirstAim);

    void SetNextShotPoint(std::shared_ptr<ShotPoint> shotPoint);
    void SetExecutedShotPoint(std::shared_ptr<ShotPoint> shotPoint);
    void Publish(std::shared_ptr<ShotPoint> shotPoint, bool isExecuted) const;
    void ExecuteNextShotPoint(glm::vec3 actualPosition);

    bool HasServe() const;
    void StopWalkingThen(std::function<void()> serveAction);
    engine::FixedRoutine SwingWhenStill(std::shared_ptr<ShotPoint> shotPoint);
    void PlayServeHitAnimation(const ShotPoint& shotPoint);
    engine::FixedRoutine StrikeServeAfter(float delay);
    void ServeHitAction();

    ::ShotCircle _shotCircle;
    ::PowerShotController _powerShotController;
    ::StaminaController _staminaController;
    BallReach _reach;

    GameStates _gameState = GameStates::NotInGame;
    bool _isServe = false;
    std::shared_ptr<ShotPoint> _nextShotPoint, _executedShotPoint;

    std::function<void()> _serveAction;  // waits for the end of a motion
    OwnedFixedRoutine _hitDelayFixedCoroutine, _serveHitFixedCoroutine;
};
