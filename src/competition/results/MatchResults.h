#pragma once

#include "backend/tasks/INetworkTask.h"

class MatchFiles;
struct MatchEndEventArgs;
struct MatchInfo;
struct MatchOutcome;
namespace Networking::Messages {
struct SaveMatchResponse;
}

/// What becomes of a finished match: its type decides how the server hears of it and what the player sees.
namespace MatchResults {

using SaveTask = Networking::NetworkTaskPtr<Networking::Messages::SaveMatchResponse>;

/// Writes the result into the match's fixture, starts its save and shows it. Gives no task for what is not saved.
SaveTask SaveAndShow(const MatchEndEventArgs& args, MatchFiles& files);

/// Takes the server's rating. One that is missing or has moved the wrong way is reported; a missing one is filled in.
void UpdateEloRating(Networking::Messages::SaveMatchResponse& responseData, const MatchInfo& matchInfo,
                     const MatchOutcome& statistics);

/// Counts a match into the profile without the server, whose figures replace these at the next save.
void UpdateOfflineStatistics(const MatchEndEventArgs& args);

}  // namespace MatchResults
