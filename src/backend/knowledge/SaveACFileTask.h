#pragma once

#include <memory>

#include "ai/knowledge/KnowledgeData.h"
#include "backend/files/MyParseFile.h"
#include "backend/requests/IRequestTask.h"
#include "backend/tasks/AbstractNetworkTask.h"

struct PlayerData;

namespace Networking::Tasks {

/// Uploads what the player's agent knows, and those of its logs that are in use, and makes them the profile's. After a
/// failure the profile keeps its old files, and the game goes back to those. The server's worker saves for the player
/// whom Backend::TargetPlayerID names.
class SaveACFileTask : public AbstractNetworkTask<> {
public:
    static constexpr std::int64_t UploadTimeout = 60'000;  // milliseconds for each attempt
    static constexpr std::int32_t RetryCount = 2;

    SaveACFileTask(engine::DateTime creationTime, AI::KnowledgeData knowledge, AI::KnowledgeData refLog,
                   AI::KnowledgeData aclsLog);

    bool Cancel() override;

private:
    using Upload = NetworkTaskPtr<std::shared_ptr<MyParseFile>>;

    /// Both are none for a log that is not in use.
    struct Uploads {
        Upload Primary, Secondary;
    };

    void Start() override { Run(Save()); }
    engine::Routine Save();
    Uploads StartUploads(const std::string& kind, const AI::KnowledgeData& data) const;
    engine::Routine Register();
    void UpdateAgentRecord() const;
    void InvalidateAndReload() const;

    const engine::DateTime _creationTime;
    const AI::KnowledgeData _knowledge, _refLog, _aclsLog;
    const std::string _targetPlayer;            // empty for the player's own
    const std::shared_ptr<PlayerData> _player;  // none when it is somebody else's

    Uploads _knowledgeFiles, _refFiles, _aclsFiles;
    NetworkTaskPtr<> _allUploads;
    RequestTaskPtr<> _registration;
};

}  // namespace Networking::Tasks
