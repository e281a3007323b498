#pragma once

/// The order in which the game's components run in a step. All other components come after them. Random numbers are
/// drawn in this order, so a change of it needs a new version of the recordings.
namespace StepOrder {

inline constexpr int MovementSystem = 100;
inline constexpr int MatchBehaviour = 200;  // strikes come before the ball, so that its time equals that of its flight
inline constexpr int AfterStrikes = 250;
inline constexpr int ServeGame = 300;
inline constexpr int Referee = 400;
inline constexpr int BallManager = 500;
inline constexpr int Ball = 510;
inline constexpr int ServeBall = 520;
inline constexpr int Commanders = 600;
inline constexpr int ReturnPlanner = 610;
inline constexpr int CharactersManager = 700;
inline constexpr int Tutorial = 800;  // the tutorial's manager and the lessons

}  // namespace StepOrder
