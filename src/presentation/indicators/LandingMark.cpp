#include "presentation/indicators/LandingMark.h"

#include "core/session/Grid.h"
#include "match/physics/Ball.h"
#include "match/physics/BallMotion.h"
#include "match/referee/Judge.h"
#include "match/referee/strike/CharacterGameBehaviour.h"
#include "presentation/camera/CameraController.h"
#include "presentation/camera/closeup/CameraCloseUpController.h"
#include "presentation/club/EnviromentController.h"
#include "presentation/effects/VFXController.h"
#include "presentation/indicators/MatchIndicatorsColorPalette.h"

namespace {

constexpr float LandingMarkHeight = 0.05f;
constexpr float FarScale = 2;  // beyond the net, where it would else be too small to catch the eye

constexpr float BeforeTheNet = 0.3f;
constexpr glm::vec3 Upright{-90, 0, 0};  // facing the player

}  // namespace

LandingMark::LandingMark(engine::Component& owner)
    : _ring(owner, CourtMarker::Kind::Landing, "LandingRing"),
      _cross(owner, CourtMarker::Kind::HitPoint, "LandingCross"),
      _netCross(owner, CourtMarker::Kind::NetHit, "NetCross") {}

void LandingMark::EventSubscription(engine::Connections& subscriptions) {
    subscriptions += BallMotion::BallOnGround_E.Connect([this](const auto& ball) { OnTouch({ball.Position, false}); });
    subscriptions += BallMotion::BallOnNetCollision_E.Connect([this](const auto& ball) {
        OnTouch({ball.Position, true});
    });
    subscriptions += VFXController::CloseBall_E.Connect([this] {
        const Ball* ball = Grid::BM->BallComponent();
        _isClose = ball && ball->HitInfo && ball->HitInfo->IsBallFlyingToTargetArea;
    });
    subscriptions += Judge::Goal_E.Connect(this, &LandingMark::OnGoal);
    subscriptions += Judge::NewServe_E.Connect(this, &LandingMark::Hide);
    subscriptions += CharacterGameBehaviour::HitBall_E.Connect(this, &LandingMark::OnHitBall);
}

void LandingMark::Hide() const {
    for (const CourtMarker* marker : {&_ring, &_cross, &_netCross}) marker->SetActive(false);
}

const engine::SceneObject* LandingMark::Shown() const {
    for (const CourtMarker* marker : {&_ring, &_cross, &_netCross}) {
        if (marker->Shown()) return marker->Shown();
    }
    return nullptr;
}

void LandingMark::OnTouch(const Touch& touch) {
    if (_firstTouch) return;

    _firstTouch = touch;
    if (_isClose && !touch.IsNet) _isIn = true;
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
    _isClose = false;
    _isIn.reset();
    Hide();
}

void LandingMark::ShowIfDecided() {
    if (!_firstTouch || !_isIn) return;

    const auto& palette = MatchIndicatorsColorPalette::Instance();
    const engine::Color color =
        (*_isIn ? palette.CommonShotColor : palette.OutOfCourtShotPointColor).WithAlpha(palette.ShotPointAlpha);
    const glm::vec3 position = _firstTouch->Position;
    if (_firstTouch->IsNet) {
        _netCross.InstantiateGizmoIfNull().Transform().SetRotation(engine::Euler(Upright));
        _netCross.Stamp(position - glm::vec3(0, 0, BeforeTheNet), color, /*scale*/ 1, Seconds);
        return;
    }

    const auto& camera = Grid::ENV->CameraController;
    const bool isCloseUp = camera && camera->CloseUpController().IsCameraCloseUpInProgress();
    (*_isIn || isCloseUp ? _ring : _cross)
        .Stamp(engine::WithY(position, LandingMarkHeight), color, position.z > 0 && !isCloseUp ? FarScale : 1, Seconds);
}
