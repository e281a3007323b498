#pragma once

#include <optional>
#include <string>

#include "ai/knowledge/KnowledgeData.h"
#include "backend/tasks/INetworkTask.h"
#include "core/diagnostics/Log.h"
#include "engine/scene/Component.h"

/// Keeps one of the two logs that lie on the server beside the player's knowledge, and that grow with every match in
/// which the agent has learned: ACLSManager and RefManager.
class AgentLogManager : public engine::Component {
public:
    /// Empties the part in which the agent has forgotten something.
    void CleanupLogs(AI::CleanupResult cleaupResult);

protected:
    /// What a manager says about the download of one part.
    struct PartTexts {
        std::string_view Start, Empty, Failure, ReportSubject;
        bool IsFailureWarning = true;
    };

    struct Texts {
        LogCategory Category;
        /// Of whatever goes wrong with the download: a match that waits for it then offers to try again.
        Networking::ErrorCode FailureCode;
        std::string_view AlreadyLoaded, NotInUse, Loaded, Invalidated;
        PartTexts Primary, Secondary;
    };

    explicit AgentLogManager(const Texts& texts) : _texts(texts) {}

    virtual bool IsInUse() const = 0;

    /// Joins a load that is running. The task can be restarted.
    Networking::NetworkTaskPtr<AI::KnowledgeData> Load(std::string primaryUrl, std::string secondaryUrl);
    void Invalidate();
    void Append(engine::ByteView primary, engine::ByteView secondary);

    /// Uncompressed and without checksums; none until it is loaded.
    std::optional<AI::KnowledgeData> _log;

private:
    class LoadTask;

    const Texts& _texts;
    Networking::NetworkTaskPtr<AI::KnowledgeData> _loadTask;

    /// A download that began before the last of these is not kept: it may be another account's.
    int _invalidations = 0;
};
