#pragma once

#include "backend/tasks/AbstractNetworkTask.h"

struct LeagueFixtures;
struct MatchInfo;
struct MatchStatisticsData;
struct Score;

/// Nobody gains by closing the program. After each point of a rated match its score is noted on this device, and if the
/// match does not end, the next start saves it as a defeat. Only one that the player was leading does not count,
/// because the program may end without their doing: nobody would give up a lead to begin anew.
namespace LeftMatch {

/// Notes a league, quick or tournament match. `finalScore` is none until the match is decided.
void Note(const MatchInfo& match, const LeagueFixtures& fixture, MatchStatisticsData statistics,
          const Score* finalScore);
void Forget();

/// Settles the noted match, if there is one. To be run after the login and before the profile is loaded, because with
/// that the server closes a match that was cut off. The result is what the player should read, or empty.
class SaveLeftMatchTask : public Networking::AbstractNetworkTask<std::string> {
    void Start() override { Run(Perform()); }
    engine::Routine Perform();
};

}  // namespace LeftMatch
