#pragma once

#include <memory>
#include <string>

#include "backend/files/ParseFileProgress.h"
#include "backend/tasks/AbstractNetworkTask.h"

namespace Networking::Tasks {

/// Uploads the log of an agent's decisions in one match, and creates an object of the server's class "ACLogFiles" for
/// it.
class SaveACLogFileTask : public AbstractNetworkTask<> {
public:
    static constexpr std::int64_t UploadTimeout = 60'000;  // in milliseconds for each attempt
    static constexpr std::int32_t RetryCount = 2;

    /// The two addresses are those of the knowledge with which the two sides played.
    SaveACLogFileTask(engine::DateTime creationTime, std::string_view fileName, engine::ByteView bytes,
                      std::string logType, std::string urlACTop, std::string urlACBottom);

private:
    void Start() override { Run(Save()); }
    engine::Routine Save();
    engine::Routine CreateRecord();
    void Tell(std::string_view stage) const;

    const std::shared_ptr<MyParseFile> _file;
    const std::shared_ptr<ParseFileProgress> _progress;
    const std::string _logType, _urlACTop, _urlACBottom;
};

}  // namespace Networking::Tasks
