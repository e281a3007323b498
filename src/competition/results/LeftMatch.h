#pragma once

#include "backend/tasks/AbstractNetworkTask.h"

struct LeagueFixtures;
struct MatchInfo;
struct MatchStatisticsData;
struct Score;

/// The program may end during a match without the player's doing, so the match does not count and can be played again.
/// But nobody gets out of all defeats by closing the program: whoever does it once more while they aren't ahead, before
/// they have played a match to its end, has lost. After each point of a rated match its score is noted on this device,
/// and the next start settles it.
namespace LeftMatch {

/// Notes a league, quick or tournament match, and the first one against the coach once it is decided. `finalScore` is
/// none until then.
void Note(const MatchInfo& match, const LeagueFixtures& fixture, MatchStatisticsData statistics,
          const Score* finalScore);
/// To be called when the match has been saved, or left.
void Forget();

/// Settles the noted match, if there is one. To be run after the login and before the profile is loaded, because with
/// that the server closes a match that was cut off. The result is what the player should read, or empty.
class SaveLeftMatchTask : public Networking::AbstractNetworkTask<std::string> {
    void Start() override { Run(Perform()); }
    engine::Routine Perform();
};

}  // namespace LeftMatch
