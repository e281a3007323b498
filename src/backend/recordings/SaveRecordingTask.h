#pragma once

#include <memory>
#include <optional>
#include <string>

#include "backend/files/ParseFileProgress.h"
#include "backend/requests/IRequestTask.h"
#include "backend/tasks/AbstractNetworkTask.h"
#include "recording/format/RecordFormatMode.h"

struct LeagueFixtures;
struct PlayerData;
struct Record;

namespace Networking::Tasks {

/// Uploads the recording of a finished match, and tells the server to which fixture it belongs. If the record mode does
/// not want the recording, the task completes at once.
class SaveRecordingTask : public AbstractNetworkTask<> {
public:
    static constexpr std::int64_t UploadTimeout = 60'000;  // in milliseconds for each attempt
    static constexpr std::int32_t RetryCount = 2;

    /// The recording is written when the task starts. The fixture gets the recording's address.
    SaveRecordingTask(engine::DateTime creationTime, std::shared_ptr<const Record> recording, std::string fileName,
                      std::shared_ptr<LeagueFixtures> fixture, std::optional<std::int32_t> rating, bool isDevCompleted);

    float Progress() const { return _progress ? _progress->Progress() : 0; }

    bool Cancel() override;

private:
    void Start() override;
    bool IsWanted(const Record& recording) const;
    void Compose(const Record& recording);

    engine::Routine UploadAndBind();
    engine::Routine Bind();
    void NoteReplayInProfile() const;
    void ReportFailure(std::string_view what) const;

    const engine::DateTime _creationTime;
    std::shared_ptr<const Record> _recording;
    const std::string _fileName;
    const std::shared_ptr<LeagueFixtures> _fixture;
    const std::optional<std::int32_t> _rating;
    const bool _isDevCompleted;
    bool _isTieBreak = false;
    RecordFormatMode _format{};

    std::shared_ptr<PlayerData> _player;
    std::shared_ptr<MyParseFile> _file;
    std::shared_ptr<ParseFileProgress> _progress;
    RequestTaskPtr<> _bindRequest;
};

}  // namespace Networking::Tasks
