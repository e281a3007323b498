#pragma once

namespace Data {
struct CoachInfo;
}

/// The coach in the club, as the CoachWindow shows him from close by. Without a club, as in a sample, nothing happens.
namespace UI::Coach::CoachFigure {

/// He turns to the camera, and the camera comes near.
void CloseUp();
/// The camera goes home, and he goes back to what he was doing.
void End();

/// Puts that coach's body in place of the one there is, if it is another.
void Dress(const Data::CoachInfo& coach);
/// The same during the close-up, where the new body also takes its pose. It waits while the old one is getting up from
/// a bench, so call it again in every frame.
void Present(const Data::CoachInfo& coach);

}  // namespace UI::Coach::CoachFigure
