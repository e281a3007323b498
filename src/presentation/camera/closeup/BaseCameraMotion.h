#pragma once

#include "core/types/CameraTypes.h"
#include "engine/scene/Transform.h"

/// One shot of a close-up: it has the camera from StartMotion until it reports its end or is ended. It runs on game
/// time, so a motion that slows the game slows itself too.
class BaseCameraMotion {
public:
    virtual ~BaseCameraMotion() = default;

    virtual bool CanStartMotion() const { return true; }
    /// Called before the start: switches to the motion's own view, if it has one, and keeps the action camera from
    /// steering.
    void TrySetSpecificCamera() const;
    virtual void StartMotion(engine::Transform& camera) = 0;
    /// Called once a frame.
    virtual void UpdateMotion(engine::Transform& camera) = 0;
    virtual bool IsMotionEnd(const engine::Transform& camera) const = 0;
    /// Called at the end, also for a motion that is cut short.
    virtual void EndMotion() = 0;

protected:
    /// The view that the motion needs; `None` keeps the present one.
    explicit BaseCameraMotion(CameraTypes cameraType) : _cameraType(cameraType) {}

    /// What a place must be moved by for the current lens: the long one of the broadcast view needs more distance.
    static glm::vec3 GetFieldOfViewOffsetForCamera(glm::quat targetRotation);

    float _timeFromStart = 0;

private:
    CameraTypes _cameraType;
};
