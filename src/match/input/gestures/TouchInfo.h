#pragma once

#include <glm/glm.hpp>
#include <string>

struct SwipeState;

/// One press of a finger or a mouse button on the court, from down to up. Screen positions are pixels.
struct TouchInfo {
    glm::vec2 PointerDownScreenPosition;
    glm::vec3 PointerDownWorldPosition;
    glm::vec2 PointerUpScreenPosition;
    glm::vec3 PointerUpWorldPosition;

    /// When, in real time, and where it was accepted as a tap.
    float LastClickTime = 0;
    glm::vec2 LastPosition;

    /// Game time; the second is 0 while the pointer is down.
    float DownTime = 0, UpTime = 0;

    /// None for a release whose press was not seen.
    ::SwipeState* SwipeState = nullptr;

    float ScreenDistance() const { return glm::distance(PointerUpScreenPosition, PointerDownScreenPosition); }

    /// For the developer panels, which know the frame rate.
    std::string GetLog(float framesPerSecond) const;
    std::string GetSwipeStateLog(float framesPerSecond) const;
};
