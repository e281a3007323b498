#pragma once

namespace Data {
struct CoachInfo;
}

/// The coach in the club, as the CoachWindow shows him from close by. Without a club, as in a sample, nothing happens.
namespace UI::Coach::CoachFigure {

/// Turns the coach to the camera, and brings the camera near.
void CloseUp();
/// Sends the camera home, and the coach back to what he was doing.
void End();

/// Gives the figure the body of that coach, if it has another.
void Dress(const Data::CoachInfo& coach);
/// Does what Dress does during the close-up, where the new body must also take its pose. While the old body is getting
/// up from a bench it waits, so call it in every frame.
void Present(const Data::CoachInfo& coach);

}  // namespace UI::Coach::CoachFigure
