#pragma once

#include <glm/vec2.hpp>

#include "engine/scene/Component.h"

class CameraController;
namespace engine {
struct Pointer;
}

/// Lets the player look round on the bare main screen, by holding the right mouse button or by sliding a finger
/// sideways. Otherwise the camera turns back.
class ClickAndHoldAction : public engine::Component {
protected:
    void OnDisable() override;

private:
    void OnFrame() override;

    /// True while the finger is down.
    bool FollowFinger(const engine::Pointer& finger, CameraController& camera);

    glm::vec2 _firstTouchPosition;
    int _touchFrames = 0;
};
