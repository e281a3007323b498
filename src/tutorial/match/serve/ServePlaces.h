#pragma once

#include <glm/vec3.hpp>

/// Where the lessons on the serve point, and what they say there.
namespace Tutorial::Match::ServePlaces {

/// In front of the server. A tap there tosses the ball.
glm::vec3 TossSpot();
/// In the service box across the court; a gamepad stays at the toss spot.
glm::vec3 TargetPoint();

void HighlightTarget();

/// The hand taps there; the words say how to toss the ball, or when to strike it.
void PointAtTossSpot(bool withText);
void PointAtTarget(bool withText);

// The same for those who swipe. Whoever has taken a gamepad meanwhile is shown what to do with that.

/// The hand swipes forward from the server, with the words for the toss.
void ShowTossSwipe();
/// And into the box, from so high above the server's feet.
void ShowServeSwipe(float height);

}  // namespace Tutorial::Match::ServePlaces
