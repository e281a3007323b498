#pragma once

#include "backend/tasks/AbstractNetworkTask.h"

struct LeagueFixtures;
struct MatchInfo;
struct MatchOutcome;

/// Nobody escapes a defeat by closing the program. After each point, a rated match that the player is losing is noted
/// on this device, and if it does not end, the next start saves it as it stood. One that the player is not losing is
/// not noted, because the program may end without their doing.
namespace LeftMatch {

/// Notes a league, quick or tournament match, or forgets it while the player is not behind.
void Note(const MatchInfo& match, const LeagueFixtures& fixture, const MatchOutcome& statistics);
void Forget();

/// Saves the noted match, if there is one. To be run after the login and before the profile is loaded, because with
/// that the server closes a match that was cut off. The result is what the player should read, or empty.
class SaveLeftMatchTask : public Networking::AbstractNetworkTask<std::string> {
    void Start() override { Run(Perform()); }
    engine::Routine Perform();
};

}  // namespace LeftMatch
