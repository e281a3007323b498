#pragma once

#include "engine/scene/Component.h"
#include "engine/scene/Transform.h"

/// Moves its object, which is the main camera's, to the side of the court and back.
class CameraRotation : public engine::Component {
public:
    void ShiftPosition(bool toSide);
    bool IsShifted() const { return _isPositionShifted; }

private:
    void RememberView();

    engine::Placement _defaultPlacement;
    float _fieldOfView = 0;
    bool _isPositionShifted = false;
};
