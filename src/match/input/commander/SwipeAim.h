#pragma once

#include <glm/glm.hpp>

#include "core/types/ShotTypes.h"

class Character;

/// Where a swipe sends the ball. Only its line counts, not its length or its speed: the target is where that line
/// leaves the far half, pulled inside by so much of the shot circle as the timing and the skills allow.
class SwipeAim {
public:
    struct Target {
        glm::vec3 Position;
        /// False when the line misses the area, so that the target is only the best guess.
        bool IsPrecise = true;
    };

    /// For a swipe between these two points on the ground.
    SwipeAim(Character& striker, glm::vec3 start, glm::vec3 end) : _striker(striker), _start(start), _end(end) {}

    /// Throws for the timing None.
    Target SelectSwipeShotPos(TimingState timing, ShotTypes shotType) const;
    Target SelectServeShotPos(float miniGamePrecision) const;

    /// Where the swipe's trace should end to touch a circle around the target.
    glm::vec3 CalcTraceEnd(glm::vec3 target, float radius) const;

private:
    struct Margin {
        float Distance;  // how far from the lines a shot is aimed
        float Radius;    // of the circle that the shot will have
    };

    Margin CalcShotCircleRadiusCorrection(ShotTypes shotType, TimingState timing) const;
    Target SelectDeepPos(const Margin& margin, float pullBack) const;
    Target SelectSlicePos(const Margin& margin) const;
    Target CrossFarHalf(glm::vec3 farEnd, float pullBack) const;
    glm::vec3 SelectShotPosForOutOfCourtSwipe() const;
    glm::vec3 SelectFixedShotPosAngleBased(ShotTypes shotType) const;
    glm::vec3 CalcFarEndSwipePos() const;

    Character& _striker;
    glm::vec3 _start, _end;
};
