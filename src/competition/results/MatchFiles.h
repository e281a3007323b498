#pragma once

#include <memory>
#include <optional>
#include <string>

#include "backend/tasks/INetworkTask.h"
#include "engine/base/DateTime.h"
#include "engine/scene/Routine.h"

struct LeagueFixtures;
struct Record;

/// Uploads what a match leaves behind: its recording, the agents' decision logs, and what the player's agent has
/// learned. LeagueController owns it. Failures are the business of the uploads themselves.
class MatchFiles {
public:
    struct Recording {
        std::shared_ptr<::Record> Record;
        std::shared_ptr<LeagueFixtures> Fixture;
        std::optional<std::int32_t> Rating;  // as a highlight
        bool IsDevCompleted = false;
    };

    /// After a match of the player's own. Only a rated one teaches their agent for good without their being asked.
    engine::Routine SaveGameFiles(Recording recording);
    /// After a match that the server's worker has played.
    engine::Routine SaveServerFiles(Recording recording);
    void CancelRecordingUpload();

    engine::DateTime RecordingCreationTime() const { return _recordingCreationTime; }

    /// People and tools read it. It holds the players' names, so it is never used as a path.
    static std::string FileName(std::string_view prefix, const Recording& recording);

private:
    Networking::NetworkTaskPtr<> SaveRecordingFileAsync(std::string_view prefix, const Recording& recording);
    void SaveDmrLogs(const LeagueFixtures& fixture, const std::string& recFileName) const;

    engine::DateTime _recordingCreationTime;
    Networking::NetworkTaskPtr<> _saveRecordTask;
};
