#pragma once

/// The order numbers of the game's components; everything else comes after them. The draws from the gameplay
/// generator follow this order, so it never changes without a new version of the recordings.
namespace StepOrder {

inline constexpr int MovementSystem = 100;
inline constexpr int MatchBehaviour = 200;  // strikes come before the ball, so that its time equals the flight's own
inline constexpr int AfterStrikes = 250;
inline constexpr int ServeGame = 300;
inline constexpr int Referee = 400;
inline constexpr int BallManager = 500;
inline constexpr int Ball = 510;
inline constexpr int ServeBall = 520;
inline constexpr int Commanders = 600;
inline constexpr int ReturnPlanner = 610;
inline constexpr int CharactersManager = 700;
inline constexpr int Tutorial = 800;  // its manager and the lessons

}  // namespace StepOrder
