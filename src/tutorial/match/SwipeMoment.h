#pragma once

class Ball;

/// Tells when to swipe at the coach's ball. The lessons slow the game down as that moment comes near.
namespace Tutorial::Match::SwipeMoment {

/// The coach's ball while it is over the player's half, and the player can return it but has not aimed a shot yet; or
/// none.
const Ball* AwaitedBall();

/// How near the moment to swipe is: 0 while a swipe would be too early, 1 at the best moment and after it. `extraLead`
/// makes it grow earlier, by so many seconds. `ahead` judges as if the ball arrived that many seconds sooner.
float Nearness(const Ball& ball, float extraLead = 0, float ahead = 0);

/// The speed of the game for that value: normal at 0, and `lowestSpeed` at 1.
float SpeedAt(float nearness, float lowestSpeed = 0.1f);

}  // namespace Tutorial::Match::SwipeMoment
