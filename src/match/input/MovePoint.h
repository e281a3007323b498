#pragma once

#include <glm/glm.hpp>

#include "match/character/motion/CycleStates.h"

/// A move order as the screens show it and the recorder stores it.
struct MovePoint {
    MovePoint(glm::vec3 position, CycleStates type, bool isFastMotion)
        : MotionType(type), IsFastMotion(isFastMotion), Position(position) {}

    CycleStates MotionType;
    bool IsFastMotion;
    bool IsExecuted = false;
    glm::vec3 Position;

    void UpdatePosition(glm::vec3 position) { Position = position; }
};
