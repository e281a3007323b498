#pragma once

#include <memory>
#include <optional>

#include "match/character/motion/CharacterMotion.h"
#include "match/referee/JudgeEventArgs.h"
#include "match/referee/strike/ServeGame.h"
#include "presentation/indicators/CourtMarker.h"
#include "presentation/indicators/SwipePointMarkers.h"

class GizmosController;
class ShotCircleUI;

/// Decides when and where the markers on the court are shown: where a shot goes, where a character runs, where the
/// ball has bounced, and where a gamepad aims its serve. GizmosController owns it.
class AdvancedGizmoController {
public:
    using GizmoRotationType = CourtMarker::GizmoRotationType;

    /// One side's markers: for the shot and the move that are being played, and for the next ones.
    struct PlayerMarkers {
        PlayerMarkers(engine::Component& owner, const std::string& side);

        CourtMarker Hit, NextHit, Move, NextMove;
    };

    /// A footprint next to a line is moved so that it agrees with the call; one that is out keeps this gap.
    static inline bool UseBallFootprintAdjustmentNearLines = true;
    static inline float OutOfCourtBallFootprintShift = 0.01f;

    // For developers.
    static inline bool IsDisplayMovePointsForContinuesMotions = false;
    static inline bool IsDisplaySwipeFiltering = false;

    explicit AdvancedGizmoController(GizmosController& owner);

    void EventSubscription(bool state);
    /// Called once a frame.
    void Update();

    /// Shows or hides all markers that there are; the footprint only if asked.
    void SetDisplayState(bool state, bool isDisableBallBounceIndicator) const;

    // For replays, which raise no events of their own. If there is no position, the marker is hidden.
    void DisplayHitPointIndicator(ShotTypes inputShotType, bool isInTargetArea, std::optional<glm::vec3> position,
                                  PlayerCourtSides side, bool isExecuted);
    void DisplayMovePointIndicator(const CharacterMotion::SetMovePointEventArgs& move);
    void DisplayRadiusIndicator(std::optional<glm::vec3> position, float radius);
    void HideMoveGizmosForCourtSide(PlayerCourtSides side) const;

    /// Called for a close-up of a ball that is just out, so that the opponent's marker does not cover it.
    void HideTopHitMarker() const { _top.Hit.SetActive(false); }

    static glm::vec3 CalcBallFootprintPosition(glm::vec3 bouncePosition, glm::vec3 outOfAreaDistance);

    /// Returns the top side's markers for `None`.
    const PlayerMarkers& MarkersOf(PlayerCourtSides side) const;
    const CourtMarker& Footprint() const { return _ballBounceIndictor; }

private:
    struct HitPoint {
        PlayerCourtSides Side;
        std::optional<glm::vec3> Planned, Actual;
        engine::Color Color;
        bool IsExecuted, IsInTargetArea;
    };

    void OnMatchStart();
    void HitPointsIndication(const SetHitPointEventArgs& shot);
    void Display(const HitPoint& hit);
    void OnServeMiniGameUpdate(const ServeGame::MiniGameUpdateEventArgs& game);

    void OnBallOnGroundScoreCheck(const BallOnGroundScoreCheckEventArgs& check);
    void OnBallOnGround();
    void OnHitBall();
    void DisplayFootprint(const BallOnGroundScoreCheckEventArgs& check);

    GizmosController& _gizmosController;
    engine::Connections _subscriptions;

    PlayerMarkers _bottom, _top;
    CourtMarker _ballBounceIndictor;
    engine::Ref<ShotCircleUI> _serveMiniGameRadiusIndicator;
    SwipePointMarkers _swipePoints;

    std::shared_ptr<AnimatedMotion> _targetMotion;  // the bottom character's, while it runs
    int _bounceCount = 0;                           // since the last strike
    std::optional<BallOnGroundScoreCheckEventArgs> _foreseenBounce;
};
