#pragma once

#include <glm/vec3.hpp>

/// The places that the lessons on the serve point at, and the words there.
namespace Tutorial::Match::ServePlaces {

/// The place in front of the server where a tap tosses the ball.
glm::vec3 TossSpot();
/// The middle of the service box across the court, where the player is to aim. With a gamepad it is the toss spot.
glm::vec3 TargetPoint();

void HighlightTarget();

/// The hand taps at that place. The words say how to toss the ball, or when to strike it.
void PointAtTossSpot(bool withText);
void PointAtTarget(bool withText);

// The same for players who swipe. A player who has taken a gamepad meanwhile is shown what to do with that.

/// The hand swipes forward from the server; the words say how to toss the ball.
void ShowTossSwipe();
/// The hand swipes into the service box, from `height` metres above the server's feet.
void ShowServeSwipe(float height);

}  // namespace Tutorial::Match::ServePlaces
