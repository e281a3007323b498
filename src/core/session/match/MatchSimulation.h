#pragma once

#include <cstdint>
#include <memory>

#include "engine/scene/Routine.h"

class Character;
struct LeaguePlayer;

/// Matches in which no person plays: those of the server's worker, and a developer's if the session's
/// `IsMatchSimulation` is true.
namespace Session::MatchSimulation {

/// How many times faster a simulated match runs.
inline float SimulationTimeScale = 3;
/// Whether the camera draws a simulated match.
inline bool IsUseCameraINSimulation = true;

/// Sets the clock and the camera back to those of an ordinary match.
void RestoreUsualPace();

/// Switched on at the start of a match, and off when the players leave the court. Does nothing if the session's
/// `IsMatchSimulation` is false.
void SetSimulationSettings(bool state);

/// A tiebreak between the agents of two league players, in the club that is loaded. The first player is at the bottom.
/// The routine ends with the match; at that time the league controller has begun to save the result.
engine::Routine StartServerMatch(std::shared_ptr<LeaguePlayer> pl_0, std::shared_ptr<LeaguePlayer> pl_1,
                                 std::int32_t seed);

/// Turns the character into that player, and lets the player's agent control it.
void SetPlayerDataToCharacterForServerSimulation(Character& character, const LeaguePlayer& leaguePlayer);

}  // namespace Session::MatchSimulation
