#pragma once

#include <memory>

#include "ai/knowledge/KnowledgeData.h"
#include "backend/files/MyParseFile.h"
#include "backend/requests/IRequestTask.h"
#include "backend/tasks/AbstractNetworkTask.h"

struct PlayerData;

namespace Networking::Tasks {

/// Uploads the knowledge of the player's agent and those of its logs that are kept, and enters them in the profile. If
/// that fails, the profile keeps its old files, and the game loads these again. On the server's worker, the files
/// belong to the player in Backend::TargetPlayerID.
class SaveACFileTask : public AbstractNetworkTask<> {
public:
    static constexpr std::int64_t UploadTimeout = 60'000;  // in milliseconds for each attempt
    static constexpr std::int32_t RetryCount = 2;

    SaveACFileTask(engine::DateTime creationTime, AI::KnowledgeData knowledge, AI::KnowledgeData refLog,
                   AI::KnowledgeData aclsLog);

    bool Cancel() override;

private:
    using Upload = NetworkTaskPtr<std::shared_ptr<MyParseFile>>;

    /// Both are none for a log that is not kept.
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
    const std::string _targetPlayer;            // empty for the player who is logged in
    const std::shared_ptr<PlayerData> _player;  // none if the files are somebody else's

    Uploads _knowledgeFiles, _refFiles, _aclsFiles;
    NetworkTaskPtr<> _allUploads;
    RequestTaskPtr<> _registration;
};

}  // namespace Networking::Tasks
