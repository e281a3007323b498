#pragma once

#include "backend/tasks/INetworkTask.h"

class MatchFiles;
struct MatchEndEventArgs;
struct MatchInfo;
struct MatchOutcome;
namespace Networking::Messages {
struct SaveMatchResponse;
}

/// Decides what happens after a match: its type determines how the server is told and what the player sees.
namespace MatchResults {

using SaveTask = Networking::NetworkTaskPtr<Networking::Messages::SaveMatchResponse>;

/// Writes the result into the match's fixture, starts to save it and shows it. Returns none for a match that is not
/// saved.
SaveTask SaveAndShow(const MatchEndEventArgs& args, MatchFiles& files);

/// Takes over the rating from the server. If it is missing or has moved the wrong way, that is reported; a missing one
/// is computed here.
void UpdateEloRating(Networking::Messages::SaveMatchResponse& responseData, const MatchInfo& matchInfo,
                     const MatchOutcome& statistics);

/// Counts a match in the profile without the server. At the next save, the server's numbers replace these.
void UpdateOfflineStatistics(const MatchEndEventArgs& args);

}  // namespace MatchResults
