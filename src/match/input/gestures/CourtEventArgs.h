#pragma once

#include <glm/glm.hpp>

#include "engine/base/Enum.h"

struct SwipeState;

// What the events of Court tell about a gesture.

enum class GestureType { None, Click, Swipe };
ENUM_NAMES(GestureType, None, Click, Swipe)

/// A gesture before anything has acted on it. A tap starts where it ends.
struct CourtTouchingEventArgs {
    glm::vec2 ScreenPosition;
    glm::vec2 ScreenPositionStart;
    bool Cancel = false;
    glm::vec3 WorldPosition;
    glm::vec3 WorldPositionStart;
    GestureType Gesture = GestureType::None;
    bool IsMultitouchSwipe = false;
};

struct CourtTouchEventArgs {
    glm::vec3 Position;
    bool IsSingleTouch = true;  // false for the tap that completes a double tap
    ::SwipeState* SwipeState = nullptr;
};

struct CourtSwipeEventArgs {
    ::SwipeState* SwipeState = nullptr;  // never none in an event
    int PointerID = 0;
};
