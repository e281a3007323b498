#pragma once

#include <memory>
#include <string>

#include "core/types/PlayerCourtSides.h"
#include "data/catalogue/ClubTypes.h"

struct MatchInfo;
struct PlayerData;
struct Record;

struct ReplayOptions {
    /// Plays the recording. When off, the match is only set up and waits paused.
    bool IsActionReplay = true;
    bool DisplayActionGizmos = false;
    std::string LinkToRecording;
    bool IsDevTriggered = false;
    bool IsMatchReview = false;

    /// The two players as the server knows them today; either may be none.
    std::shared_ptr<const PlayerData> ActualBottomPlayer, ActualTopPlayer;
};

/// Turns a recording into a running match. It needs no interface: the worker and the tests start their replays here
/// too.
namespace ReplayStart {

/// The club that must be loaded before the recording can be played.
ClubTypes ClubFor(const Record& record);

std::shared_ptr<PlayerData> CreatePlayerDataForReplay(const Record& record, const PlayerData* actualPlayerData,
                                                      PlayerCourtSides side);

/// Makes the replay the session's current match, and brings both characters onto the court as they were recorded.
void Prepare(const Record& record, const ReplayOptions& options);

/// Starts the replay. To be called after Prepare, between two physics steps.
void Play(std::shared_ptr<Record> record, const ReplayOptions& options);

}  // namespace ReplayStart
