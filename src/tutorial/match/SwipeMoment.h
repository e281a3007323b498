#pragma once

class Ball;

/// When to swipe at the coach's ball. The lessons slow the game down as that moment comes near.
namespace Tutorial::Match::SwipeMoment {

/// The coach's ball, while it can be returned: once it is over the player's half, or still so many metres beyond the
/// net. Else none.
const Ball* ComingBall(float metresBeyondNet = 0);
/// The same, while it waits for a command.
const Ball* AwaitedBall(float metresBeyondNet = 0);

/// From 0, while a swipe would come too early, to 1 at the best moment and after it. It grows over the player's usual
/// lead and the extra seconds. `ahead` judges the moment as if the ball were nearer by so many seconds.
float Nearness(const Ball& ball, float extraLead = 0, float ahead = 0);

/// Of the game: normal at 0, and the lowest at 1.
float SpeedAt(float nearness, float lowestSpeed = 0.1f);

}  // namespace Tutorial::Match::SwipeMoment
