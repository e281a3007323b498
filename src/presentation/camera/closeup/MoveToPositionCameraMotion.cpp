#include "presentation/camera/closeup/MoveToPositionCameraMotion.h"

#include <cmath>

#include "core/session/Grid.h"
#include "core/types/GameplayExtentions.h"
#include "engine/platform/Screen.h"
#include "match/character/model/Character.h"
#include "match/physics/Ball.h"
#include "match/physics/BallMotion.h"
#include "match/referee/Judge.h"
#include "presentation/camera/CameraController.h"
#include "presentation/camera/CameraPointController.h"
#include "presentation/club/EnviromentController.h"

namespace {

constexpr float ArrivalTolerance = 1e-4f;
/// In degrees. From near, a longer lens would show little but the ball.
constexpr float NearbyFieldOfView = 42;

constexpr float RoomBeforePlayer = 5;  // metres from the camera to somebody in the middle of the picture
constexpr float LeastFromNet = 1.5f;   // which would stand before a camera that is lower than the next number
constexpr float HeightOverNet = 2;
constexpr float RiseOfStepBack = 0.15f;  // metres per metre

const engine::Transform& MatchCameraPose() {
    return Grid::ENV->CameraController->GetMatchCameraPosition().Transform();
}

/// Of whoever the ball is for.
glm::vec3 ReceiverPosition() {
    const PlayerCourtSides receiver = Invert(Grid::BM->BallComponent()->HitInfo->ShotFromCourtSide);
    return Grid::JDG->GetCharacter(receiver)->RootTransform().Position();
}

const engine::Transform& AfterMatchCameraPose() {
    return Grid::ENV->CameraController->GetCameraPoint(CameraTypes::ViewerCourtCamera).Transform();
}

}  // namespace

bool MoveToPositionCameraMotion::CanStartMotion() const {
    using Position = TargetPositionType;
    const Position position = _settings.PositionType;
    const bool needsBall = position == Position::Bounce || position == Position::Hit || position == Position::NextHit ||
                           _settings.RotationType == TargetRotationType::HitDirection ||
                           _settings.RotationType == TargetRotationType::PlayerAtBounce ||
                           _settings.DurationType == TargetDurationType::UntilBounce ||
                           _settings.DurationType == TargetDurationType::UntilHit;
    const Ball* ball = Grid::BM->BallComponent();
    return !needsBall || (ball && ball->HitInfo);
}

void MoveToPositionCameraMotion::StartMotion(engine::Transform& camera) {
    _timeFromStart = 0;
    _startRotation = camera.Rotation();
    _targetPosition = BasePosition(camera) + _settings.PositionOffset;
    if (_settings.RotationType == TargetRotationType::PlayerAtBounce) {
        const float side = engine::Sign(Grid::BM->BallComponent()->FistBouncePosition.z);
        if (_targetPosition.y < HeightOverNet)
            _targetPosition.z = side * engine::Max(side * _targetPosition.z, LeastFromNet);
        _targetPosition += StepBackForPlayer();
    }
    _targetRotation = BaseRotation() * engine::Euler(_settings.RotationOffset);
    // Where the camera stands already, it has the distance that its lens needs.
    const bool isThere = _settings.PositionType == TargetPositionType::StartOffset;
    const glm::vec3 stepBack = isThere ? glm::vec3(0) : GetFieldOfViewOffsetForCamera(_targetRotation);
    _targetPosition += stepBack;
    _startFieldOfView = Grid::ENV->CameraController->CameraFieldView();
    const bool keepsLens = _settings.CameraType != CameraTypes::None || stepBack != glm::vec3(0);
    const float nearby = _settings.FieldOfView.value_or(engine::Max(_startFieldOfView, NearbyFieldOfView));
    _targetFieldOfView = keepsLens ? _startFieldOfView : nearby;
    _motionDuration = engine::Max(Duration(), 0);
    _distance = glm::distance(camera.Position(), _targetPosition);
    if (_settings.Timescale) _slowMotion = engine::Time().Slow("Close-up");
}

void MoveToPositionCameraMotion::UpdateMotion(engine::Transform& camera) {
    const float elapsed = engine::Time().GameDelta();
    _timeFromStart += elapsed;

    const bool isJump = _motionDuration == 0;
    const float progress = isJump ? 1 : _timeFromStart / _motionDuration;
    const float stride =
        isJump ? engine::Infinity : _distance / _motionDuration * _settings.LinerSpeedMultiplier * elapsed;
    const float turn = _settings.RotationCurve.Evaluate(progress) * _settings.AngularSpeedMultiplier;
    camera.SetPosition(engine::MoveTowards(camera.Position(), _targetPosition, stride));
    camera.SetRotation(engine::Lerp(_startRotation, _targetRotation, turn));
    if (_distance > 0) {
        const float left = glm::distance(camera.Position(), _targetPosition) / _distance;
        Grid::ENV->CameraController->SetCameraFieldView(engine::Lerp(_targetFieldOfView, _startFieldOfView, left));
    }

    if (const auto& slow = _settings.Timescale)
        _slowMotion.Set(engine::Lerp(slow->Lowest, 1, slow->Curve.Evaluate(progress)));
}

bool MoveToPositionCameraMotion::IsMotionEnd(const engine::Transform& camera) const {
    return _timeFromStart >= _motionDuration + _settings.AfterMotionEndDelay &&
           glm::distance(camera.Position(), _targetPosition) < ArrivalTolerance;
}

glm::vec3 MoveToPositionCameraMotion::BasePosition(const engine::Transform& camera) const {
    switch (_settings.PositionType) {
        case TargetPositionType::Custom: return _settings.CustomTargetPosition;
        case TargetPositionType::Bounce: return Grid::BM->BallComponent()->FistBouncePosition;
        case TargetPositionType::Hit: return Grid::BM->BallComponent()->HitInfo->StartPos;
        case TargetPositionType::NextHit: return Grid::BM->BallComponent()->BallReturnPosition;
        case TargetPositionType::MatchCamera: return MatchCameraPose().Position();
        case TargetPositionType::StartOffset: return camera.Position();
        case TargetPositionType::AfterMatchCamera: return AfterMatchCameraPose().Position();
        default: return glm::vec3(0);
    }
}

glm::quat MoveToPositionCameraMotion::BaseRotation() const {
    const Ball* ball = Grid::BM->BallComponent();
    switch (_settings.RotationType) {
        case TargetRotationType::HitDirection: return engine::LookRotation(ball->HitInfo->OnGroundShotDirection());
        case TargetRotationType::MatchCamera: return MatchCameraPose().Rotation();
        case TargetRotationType::AfterMatchCamera: return AfterMatchCameraPose().Rotation();
        case TargetRotationType::PlayerAtBounce: {
            const glm::vec3 between = engine::Lerp(ball->FistBouncePosition, ReceiverPosition(), 0.5f);
            return engine::LookRotation(engine::Flat(between - _targetPosition));
        }
        default: return engine::NoRotation;
    }
}

/// Somebody who has come to the net would be beside the camera, or behind it, and the picture empty.
glm::vec3 MoveToPositionCameraMotion::StepBackForPlayer() const {
    const glm::vec3 bounce = Grid::BM->BallComponent()->FistBouncePosition, player = ReceiverPosition();
    const float halfWidth = std::tan(NearbyFieldOfView / 2 * engine::Deg2Rad) * engine::Screen::Aspect();
    const float fromMiddle = std::abs(player.x - bounce.x) / 2;  // of the picture
    const float direction = engine::Sign(bounce.z - _targetPosition.z);
    const float ahead = (player.z - _targetPosition.z) * direction;
    const float missing = engine::Max(RoomBeforePlayer + fromMiddle / halfWidth - ahead, 0);
    return missing * glm::vec3(0, RiseOfStepBack, -direction);
}

float MoveToPositionCameraMotion::Duration() const {
    const Ball* ball = Grid::BM->BallComponent();
    switch (_settings.DurationType) {
        case TargetDurationType::Custom: return _settings.CustomMotionDuration;
        case TargetDurationType::UntilBounce: return ball->BounceTime() - ball->InFlightTime;
        case TargetDurationType::UntilHit: return ball->TimeToReturnHit;
        default: return 0;
    }
}
