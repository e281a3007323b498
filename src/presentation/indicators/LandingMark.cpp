#include "presentation/indicators/LandingMark.h"

#include "core/session/Grid.h"
#include "match/physics/Ball.h"
#include "match/physics/BallMotion.h"
#include "match/referee/Judge.h"
#include "match/referee/strike/CharacterGameBehaviour.h"
#include "presentation/camera/CameraController.h"
#include "presentation/camera/closeup/CameraCloseUpController.h"
#include "presentation/club/EnviromentController.h"
#include "presentation/indicators/MatchIndicatorsColorPalette.h"

namespace {

constexpr float LandingMarkHeight = 0.05f;
constexpr float BeforeTheNet = 0.1f;

/// Stands up, and faces the player.
constexpr glm::vec3 Upright{-90, 0, 0};

}  // namespace

LandingMark::LandingMark(engine::Component& owner)
    : _ring(owner, CourtMarker::Kind::Landing, "LandingRing"),
      _cross(owner, CourtMarker::Kind::HitPoint, "LandingCross") {}

void LandingMark::EventSubscription(engine::Connections& subscriptions) {
    subscriptions += BallMotion::BallOnGround_E.Connect([this](const auto& ball) { OnTouch({ball.Position, false}); });
    subscriptions += BallMotion::BallOnNetCollision_E.Connect([this](const auto& ball) {
        OnTouch({ball.Position, true});
    });
    subscriptions += Judge::Goal_E.Connect(this, &LandingMark::OnGoal);
    subscriptions += CharacterGameBehaviour::HitBall_E.Connect(this, &LandingMark::OnHitBall);
}

void LandingMark::Hide() const {
    _ring.SetActive(false);
    _cross.SetActive(false);
}

void LandingMark::OnTouch(const Touch& touch) {
    if (_firstTouch) return;

    _firstTouch = touch;
    ShowIfDecided();
}

void LandingMark::OnGoal(const GoalEventArgs& goal) {
    const Ball* ball = Grid::BM->BallComponent();
    if (!ball || !ball->HitInfo) return;  // a point that a developer gave

    _isIn = goal.GoalOfPlayer == ball->HitInfo->ShotFromCourtSide;
    ShowIfDecided();
}

void LandingMark::OnHitBall() {
    _firstTouch.reset();
    _isIn.reset();
    Hide();
}

void LandingMark::ShowIfDecided() {
    if (!_firstTouch || !_isIn) return;

    const auto& palette = MatchIndicatorsColorPalette::Instance();
    const auto& [position, isNet] = *_firstTouch;
    const auto& camera = Grid::ENV->CameraController;
    const bool isCloseUp = camera && camera->CloseUpController().IsCameraCloseUpInProgress();
    CourtMarker& marker = *_isIn || (isCloseUp && !isNet) ? _ring : _cross;
    const engine::Color color = *_isIn ? palette.CommonShotColor : palette.OutOfCourtShotPointColor;
    marker.InstantiateGizmoIfNull().Transform().SetRotation(engine::Euler(isNet ? Upright : glm::vec3(0)));
    marker.Stamp(isNet ? position - glm::vec3(0, 0, BeforeTheNet) : engine::WithY(position, LandingMarkHeight),
                 color.WithAlpha(palette.ShotPointAlpha), /*scale*/ 1, Seconds);
}
