#pragma once

#include <optional>
#include <string>

#include "ai/knowledge/KnowledgeData.h"
#include "backend/tasks/INetworkTask.h"
#include "core/diagnostics/Log.h"
#include "engine/scene/Component.h"

/// Keeps one of two logs that are stored on the server beside the player's knowledge, and that grow with every match in
/// which the agent has learned: ACLSManager and RefManager.
class AgentLogManager : public engine::Component {
public:
    /// Empties the part of the log that belongs to the part of the knowledge in which something was forgotten.
    void CleanupLogs(AI::CleanupResult cleaupResult);

protected:
    /// The messages about the download of one part.
    struct PartTexts {
        std::string_view Start, Empty, Failure, ReportSubject;
        bool IsFailureWarning = true;
    };

    struct Texts {
        LogCategory Category;
        /// The error code for every failed download. A match that waits for it then offers to try again.
        Networking::ErrorCode FailureCode;
        std::string_view AlreadyLoaded, NotInUse, Loaded, Invalidated;
        PartTexts Primary, Secondary;
    };

    explicit AgentLogManager(const Texts& texts) : _texts(texts) {}

    virtual bool IsInUse() const = 0;

    /// Returns the load that is running, or starts one. The task can be restarted.
    Networking::NetworkTaskPtr<AI::KnowledgeData> Load(std::string primaryUrl, std::string secondaryUrl);
    void Invalidate();
    void Append(engine::ByteView primary, engine::ByteView secondary);

    /// Neither compressed nor with checksums; none until it is loaded.
    std::optional<AI::KnowledgeData> _log;

private:
    class LoadTask;

    const Texts& _texts;
    Networking::NetworkTaskPtr<AI::KnowledgeData> _loadTask;

    /// As in ACManager: the result of a download that began before the last Invalidate is not kept, because it may
    /// belong to another account.
    int _invalidations = 0;
};
