#pragma once

#include <memory>
#include <optional>
#include <string>

#include "backend/tasks/INetworkTask.h"
#include "engine/base/DateTime.h"
#include "engine/scene/Routine.h"

struct LeagueFixtures;
struct Record;

/// Uploads the files of a match: its recording, the agents' decision logs, and what the player's agent has learned.
/// LeagueController owns it. Failures are handled by the uploads themselves.
class MatchFiles {
public:
    struct Recording {
        std::shared_ptr<::Record> Record;
        std::shared_ptr<LeagueFixtures> Fixture;
        std::optional<std::int32_t> Rating;  // how good a highlight the match is
        bool IsDevCompleted = false;
    };

    /// Called after a match that the player has played. The agent keeps what it has learned without a question only
    /// after a rated match.
    engine::Routine SaveGameFiles(Recording recording);
    /// Called after a match that the server's worker has played.
    engine::Routine SaveServerFiles(Recording recording);
    void CancelRecordingUpload();

    engine::DateTime RecordingCreationTime() const { return _recordingCreationTime; }

    /// A name for people and tools to read. It contains the players' names, so it must never be used as a path.
    static std::string FileName(std::string_view prefix, const Recording& recording);

private:
    Networking::NetworkTaskPtr<> SaveRecordingFileAsync(std::string_view prefix, const Recording& recording);
    void SaveDmrLogs(const LeagueFixtures& fixture, const std::string& recFileName) const;

    engine::DateTime _recordingCreationTime;
    Networking::NetworkTaskPtr<> _saveRecordTask;
};
