#pragma once

#include <optional>

#include "engine/math/Curve.h"
#include "engine/math/Math.h"
#include "engine/scene/Clock.h"
#include "presentation/camera/closeup/BaseCameraMotion.h"

/// Glides to a pose that is worked out at its start, and may slow the game on the way.
class MoveToPositionCameraMotion : public BaseCameraMotion {
public:
    enum class TargetPositionType { None, Custom, Bounce, Hit, NextHit, MatchCamera, StartOffset, AfterMatchCamera };
    enum class TargetRotationType { None, Custom, HitDirection, MatchCamera, AfterMatchCamera };
    enum class TargetDurationType { None, Custom, UntilBounce, UntilHit };

    /// The game runs at `Lowest` of its pace where the curve is 0, and at its whole pace where it is 1.
    struct SlowMotion {
        engine::Curve Curve;
        float Lowest = 0.1f;
    };

    /// The curves run over the share of the duration that has passed.
    struct Settings {
        CameraTypes CameraType = CameraTypes::None;
        TargetPositionType PositionType = TargetPositionType::None;
        glm::vec3 CustomTargetPosition{0};
        glm::vec3 PositionOffset{0};
        float LinerSpeedMultiplier = 1;
        TargetRotationType RotationType = TargetRotationType::None;
        glm::vec3 RotationOffset{0};  // degrees
        engine::Curve RotationCurve;
        float AngularSpeedMultiplier = 1;
        TargetDurationType DurationType = TargetDurationType::None;
        float CustomMotionDuration = 0;
        std::optional<SlowMotion> Timescale;
        float AfterMotionEndDelay = 0;
    };

    explicit MoveToPositionCameraMotion(Settings settings)
        : BaseCameraMotion(settings.CameraType), _settings(std::move(settings)) {}

    /// What is worked out from the ball needs one in flight.
    bool CanStartMotion() const override;
    void StartMotion(engine::Transform& camera) override;
    void UpdateMotion(engine::Transform& camera) override;
    /// Not before the camera has arrived.
    bool IsMotionEnd(const engine::Transform& camera) const override;
    void EndMotion() override { _slowMotion.Release(); }

private:
    glm::vec3 BasePosition(const engine::Transform& camera) const;
    glm::quat BaseRotation() const;
    float Duration() const;

    Settings _settings;
    glm::vec3 _targetPosition{0};
    glm::quat _startRotation = engine::NoRotation, _targetRotation = engine::NoRotation;
    float _motionDuration = 0;  // 0 is a jump
    float _distance = 0;
    engine::Clock::Factor _slowMotion;
};
