#pragma once

#include <cstdint>
#include <memory>

#include "engine/scene/Routine.h"

class Character;
struct LeaguePlayer;

/// Matches that nobody plays by hand: those of the server's worker, and a developer's while the session's
/// `IsMatchSimulation` is on.
namespace Session::MatchSimulation {

/// The pace of a simulated match.
inline float SimulationTimeScale = 3;
/// Whether the camera draws during one.
inline bool IsUseCameraINSimulation = true;

/// Clock and camera as in any match, at once.
void RestoreUsualPace();

/// On at the start of a match, off when the court is left. It does nothing without the session's `IsMatchSimulation`.
void SetSimulationSettings(bool state);

/// A tiebreak between the agents of two league players, the first at the bottom, in the club that is loaded. The
/// routine ends with the match; the league controller then has its save under way.
engine::Routine StartServerMatch(std::shared_ptr<LeaguePlayer> pl_0, std::shared_ptr<LeaguePlayer> pl_1,
                                 std::int32_t seed);

/// Makes the character that player, and hands it to their agent.
void SetPlayerDataToCharacterForServerSimulation(Character& character, const LeaguePlayer& leaguePlayer);

}  // namespace Session::MatchSimulation
