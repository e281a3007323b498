#include "presentation/indicators/AdvancedGizmoController.h"

#include "core/session/Grid.h"
#include "core/types/GameplayExtentions.h"
#include "engine/math/Math.h"
#include "engine/scene/Scene.h"
#include "match/character/motion/AnimatedMotion.h"
#include "match/input/gestures/Court.h"
#include "match/physics/BallMotion.h"
#include "match/referee/Judge.h"
#include "match/referee/strike/CharacterGameBehaviour.h"
#include "presentation/camera/closeup/CameraCloseUpController.h"
#include "presentation/club/EnviromentController.h"
#include "presentation/indicators/GizmosController.h"
#include "presentation/indicators/MatchIndicatorsColorPalette.h"
#include "presentation/indicators/ShotCircleUI.h"

namespace {

// Metres above the floor.
constexpr float FootprintHeight = 0.01f, ServeMarkerHeight = 0.05f, FollowingMarkerHeight = 0.1f;

constexpr float FootprintSeconds = 2;

/// A run that the player has not ordered is marked smaller.
constexpr float PlannedMoveScale = 0.5f;

engine::Color ShotPointColor(ShotTypes shotType) {
    const auto& palette = MatchIndicatorsColorPalette::Instance();
    if (shotType == ShotTypes::Slice) return palette.SliceShotPointColor;
    return shotType == ShotTypes::Lob ? palette.LobShotPointColor : palette.CommonShotColor;
}

}  // namespace

AdvancedGizmoController::PlayerMarkers::PlayerMarkers(engine::Component& owner, const std::string& side)
    : Hit(owner, CourtMarker::Kind::HitPoint, side + "Hit"),
      NextHit(owner, CourtMarker::Kind::HitPoint, side + "NextHit"),
      Move(owner, CourtMarker::Kind::MovePoint, side + "Move"),
      NextMove(owner, CourtMarker::Kind::MovePoint, side + "NextMove") {}

AdvancedGizmoController::AdvancedGizmoController(GizmosController& owner)
    : _gizmosController(owner),
      _bottom(owner, "Bottom"),
      _top(owner, "Top"),
      _ballBounceIndictor(owner, CourtMarker::Kind::Footprint, "Footprint"),
      _swipePoints(owner) {}

void AdvancedGizmoController::EventSubscription(bool state) {
    using Self = AdvancedGizmoController;
    _subscriptions.Clear();
    if (!state) return;

    _subscriptions += CharacterGameBehaviour::SetHitPoint_E.Connect(this, &Self::HitPointsIndication);
    _subscriptions += CharacterMotion::SetMovePoint_E.Connect(this, &Self::DisplayMovePointIndicator);
    _subscriptions += Judge::MatchStart_E.Connect(this, &Self::OnMatchStart);
    _subscriptions += Judge::MatchEnd_E.Connect([this] { _targetMotion = nullptr; });
    _subscriptions += CharacterMotion::CharacterMoveTo_E.Connect([this](const auto& move) {
        if (IsBottom(move.PlayerCourtSide)) _targetMotion = move.Motion;
    });
    _subscriptions += CharacterMotion::MotionEnd_E.Connect([this](const auto& end) {
        if (IsBottom(end.CourtSide)) _targetMotion = nullptr;
    });
    _subscriptions += CameraCloseUpController::CloseUpStart_E.Connect([this](const auto& start) {
        using Trigger = CameraMotionSequence::TriggerEventType;
        if (start.CameraMotionSequence.TriggerType == Trigger::CloseBallMiss) HideTopHitMarker();
    });
    _subscriptions += ServeGame::MiniGameUpdate_E.Connect(this, &Self::OnServeMiniGameUpdate);
    _subscriptions += Judge::BallOnGroundScoreCheck_E.Connect(this, &Self::OnBallOnGroundScoreCheck);
    _subscriptions += BallMotion::BallOnGround_E.Connect(this, &Self::OnBallOnGround);
    _subscriptions += CharacterGameBehaviour::HitBall_E.Connect(this, &Self::OnHitBall);
    _subscriptions += Court::CourtSwipeStart_E.Connect([this](const CourtSwipeEventArgs& start) {
        if (IsDisplaySwipeFiltering) _swipePoints.OnSwipeStart(*start.SwipeState);
    });
    _subscriptions +=
        Court::CourtSwipeEnd_E.Connect([this](const auto& end) { _swipePoints.OnSwipeEnd(*end.SwipeState); });
}

void AdvancedGizmoController::Update() {
    if (_targetMotion)
        _bottom.Move.MoveTo(engine::WithY(_targetMotion->MotionParametrs.TargetPos, FollowingMarkerHeight));
    _swipePoints.Update();
}

void AdvancedGizmoController::OnMatchStart() {
    _bounceCount = 0;
    _targetMotion = nullptr;
    for (PlayerMarkers* side : {&_bottom, &_top}) {
        for (CourtMarker* marker : {&side->Hit, &side->NextHit, &side->Move, &side->NextMove})
            marker->InstantiateGizmoIfNull();
    }
    SetDisplayState(false, /*isDisableBallBounceIndicator*/ true);
}

void AdvancedGizmoController::SetDisplayState(bool state, bool isDisableBallBounceIndicator) const {
    for (const PlayerMarkers* side : {&_bottom, &_top}) {
        for (const CourtMarker* marker : {&side->Hit, &side->NextHit, &side->Move, &side->NextMove})
            marker->SetActive(state);
    }
    if (_serveMiniGameRadiusIndicator) _serveMiniGameRadiusIndicator->Object().SetActive(state);
    if (isDisableBallBounceIndicator) _ballBounceIndictor.SetActive(state);
}

const AdvancedGizmoController::PlayerMarkers& AdvancedGizmoController::MarkersOf(PlayerCourtSides side) const {
    return IsBottom(side) ? _bottom : _top;
}

// Shots

void AdvancedGizmoController::HitPointsIndication(const SetHitPointEventArgs& shot) {
    if (!_gizmosController.IsCanUpdate()) return;

    const bool isSlice = shot.ShotPoint && shot.ShotPoint->CommanderInputShotType == ShotTypes::Slice;
    const ShotTypes look = isSlice                           ? ShotTypes::Slice
                           : shot.ShotType == ShotTypes::Lob ? ShotTypes::Lob
                                                             : ShotTypes::None;
    const bool isIn =
        !shot.IsExecuted || !shot.ActualPosition ||
        Grid::JDG->IsBallPosInTargetArea(*shot.ActualPosition, shot.ShotSourceCourtSide, Grid::JDG->IsServing());
    Display(
        {shot.ShotSourceCourtSide, shot.Position, shot.ActualPosition, ShotPointColor(look), shot.IsExecuted, isIn});
}

void AdvancedGizmoController::DisplayHitPointIndicator(ShotTypes inputShotType, bool isInTargetArea,
                                                       std::optional<glm::vec3> position, PlayerCourtSides side,
                                                       bool isExecuted) {
    if (_gizmosController.IsCanUpdate()) {
        Display({side, position, position, ShotPointColor(inputShotType), isExecuted, isInTargetArea});
    }
}

void AdvancedGizmoController::Display(const HitPoint& hit) {
    const auto& palette = MatchIndicatorsColorPalette::Instance();
    const bool isOut = hit.IsExecuted && !hit.IsInTargetArea;
    const engine::Color color =
        (isOut ? palette.OutOfCourtShotPointColor : hit.Color).WithAlpha(palette.ShotPointAlpha);

    if (IsBottom(hit.Side)) {
        if (!hit.IsExecuted) return;
        if (_gizmosController.DisplayBottomCharacterPoints())
            _bottom.Hit.DisplayIndicator(hit.Actual, {.Color = color, .IsAutohide = true});
        if (hit.Planned) HideTopHitMarker();
        return;
    }

    // The player is always told of a ball that will be out, so that he understands why nobody runs for it.
    const bool isWarning = isOut && hit.Actual && Grid::JDG->CurrentAndLastMatchType() != MatchTypes::Replay;
    if (!IsTop(hit.Side) || !(isWarning || _gizmosController.DisplayTopCharacterPoints())) return;

    if (hit.IsExecuted) {
        _top.Hit.DisplayIndicator(hit.Actual, {.Color = color});
    } else {
        _top.NextHit.DisplayIndicator(hit.Planned, {.Color = color, .IsAutohide = true});
    }
}

void AdvancedGizmoController::OnServeMiniGameUpdate(const ServeGame::MiniGameUpdateEventArgs& game) {
    using enum ServeMiniGameStatus;
    if (!_gizmosController.IsCanUpdate()) return;

    if (game.Status == None || game.Status == End) {
        DisplayRadiusIndicator(std::nullopt, 0);
    } else if ((game.Status == UpdateDelay || game.Status == Update) && ServeGame::Instance->IsDisplayShotMarker) {
        DisplayRadiusIndicator(game.Position, game.Radius);
    }
}

void AdvancedGizmoController::DisplayRadiusIndicator(std::optional<glm::vec3> position, float radius) {
    engine::Ref<ShotCircleUI>& circle = _serveMiniGameRadiusIndicator;
    if (!position) {
        if (circle) circle->Object().SetActive(false);
        return;
    }

    if (!circle) circle = &engine::Instantiate<ShotCircleUI>(ShotCircleUI::Template);
    circle->SetType(ShotCircleGizmoTypes::Serve, TimingState::None, /*isSwipe*/ false);
    circle->SetStartTransperency();
    circle->SetRadius(radius);
    circle->Object().SetActive(true);
    circle->Transform().SetPosition(engine::WithY(*position, ServeMarkerHeight));
    circle->Transform().Snap();
}

// Moves

void AdvancedGizmoController::DisplayMovePointIndicator(const CharacterMotion::SetMovePointEventArgs& move) {
    const bool isSteered =
        IsBottom(move.CourtSide) && move.IsContinuesMotion && !IsDisplayMovePointsForContinuesMotions;
    if (!_gizmosController.IsCanUpdate() || move.CourtSide == PlayerCourtSides::None || isSteered ||
        !_gizmosController.IsGeezmosDisplayedForPlayer(move.CourtSide)) {
        return;
    }

    PlayerMarkers& markers = IsBottom(move.CourtSide) ? _bottom : _top;
    (move.IsExecuted ? markers.Move : markers.NextMove)
        .DisplayIndicator(
            move.Position,
            {.Color = engine::Color::White.WithAlpha(MatchIndicatorsColorPalette::Instance().MovePointIndicatorAlpha),
             .Rotation = move.IsFastMotion ? GizmoRotationType::ConstantFast : GizmoRotationType::Constant,
             .Scale = move.IsAutoadjustment ? PlannedMoveScale : 1});
}

void AdvancedGizmoController::HideMoveGizmosForCourtSide(PlayerCourtSides side) const {
    MarkersOf(side).Move.SetActive(false);
    MarkersOf(side).NextMove.SetActive(false);
}

// The footprint

/// The referee may judge a bounce before it happens; its footprint waits for the ball.
void AdvancedGizmoController::OnBallOnGroundScoreCheck(const BallOnGroundScoreCheckEventArgs& check) {
    if (check.IsOnGroundCheck) {
        DisplayFootprint(check);
    } else if (!_foreseenBounce) {
        _foreseenBounce = check;
    }
}

void AdvancedGizmoController::OnBallOnGround() {
    if (const auto check = std::exchange(_foreseenBounce, std::nullopt)) DisplayFootprint(*check);
}

void AdvancedGizmoController::OnHitBall() {
    _bounceCount = 0;
    _foreseenBounce.reset();
}

void AdvancedGizmoController::DisplayFootprint(const BallOnGroundScoreCheckEventArgs& check) {
    if (_bounceCount++ > 0) return;

    const auto& palette = MatchIndicatorsColorPalette::Instance();
    const bool isDarkCourt = Grid::ENV->CurrentClubType() == ClubTypes::NewYork;
    const glm::vec3 outside = UseBallFootprintAdjustmentNearLines ? check.OutOfTargetareaDistance : glm::vec3(0);
    _ballBounceIndictor.Stamp(CalcBallFootprintPosition(check.BouncePosition, outside),
                              isDarkCourt ? palette.NewYorkBallFootprintColor : palette.GeneralBallFootprintColor,
                              BallMotion::BallSizeCoeff() * BallMotion::BallFootprintCoeff, FootprintSeconds);
}

glm::vec3 AdvancedGizmoController::CalcBallFootprintPosition(glm::vec3 bouncePosition, glm::vec3 outOfAreaDistance) {
    const float distance = glm::length(outOfAreaDistance);
    const float touching = BallMotion::BallFootprintRadius(), clear = touching + OutOfCourtBallFootprintShift;

    glm::vec3 position = bouncePosition;
    if (distance < touching) {
        position -= outOfAreaDistance;
    } else if (distance > touching && distance < clear) {
        position += engine::Normalize(outOfAreaDistance) * clear - outOfAreaDistance;
    }
    return engine::WithY(position, FootprintHeight);
}
