#include "presentation/camera/closeup/MoveToPositionCameraMotion.h"

#include "core/session/Grid.h"
#include "match/physics/Ball.h"
#include "match/physics/BallMotion.h"
#include "presentation/camera/CameraController.h"
#include "presentation/camera/CameraPointController.h"
#include "presentation/club/EnviromentController.h"

namespace {

constexpr float ArrivalTolerance = 1e-4f;

const engine::Transform& MatchCameraPose() {
    return Grid::ENV->CameraController->GetMatchCameraPosition().Transform();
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
                           _settings.DurationType == TargetDurationType::UntilBounce ||
                           _settings.DurationType == TargetDurationType::UntilHit;
    const Ball* ball = Grid::BM->BallComponent();
    return !needsBall || (ball && ball->HitInfo);
}

void MoveToPositionCameraMotion::StartMotion(engine::Transform& camera) {
    _timeFromStart = 0;
    _startRotation = camera.Rotation();
    _targetRotation = BaseRotation() * engine::Euler(_settings.RotationOffset);
    _targetPosition = BasePosition(camera) + _settings.PositionOffset + GetFieldOfViewOffsetForCamera(_targetRotation);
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
    switch (_settings.RotationType) {
        case TargetRotationType::HitDirection:
            return engine::LookRotation(Grid::BM->BallComponent()->HitInfo->OnGroundShotDirection());
        case TargetRotationType::MatchCamera: return MatchCameraPose().Rotation();
        case TargetRotationType::AfterMatchCamera: return AfterMatchCameraPose().Rotation();
        default: return engine::NoRotation;
    }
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
