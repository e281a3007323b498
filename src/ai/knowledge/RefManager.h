#pragma once

#include "ai/knowledge/AgentLogManager.h"
#include "data/profile/PlayerAgent.h"

/// The log that tells, for everything that the player's agent has learned, in which frame of which recording it was
/// seen. There is only one: Grid::RefLog.
class RefManager : public AgentLogManager {
public:
    RefManager();

    /// Whether the log is kept: the profile asks for it, and recordings are full ones.
    bool UseRefLogs() const;

    const std::optional<AI::KnowledgeData>& CurrentRefLogData() const { return _log; }

    Networking::NetworkTaskPtr<AI::KnowledgeData> LoadRefLogAsync(const Data::PlayerAgent& agent) {
        return Load(agent.PrimaryRefUrl, agent.SecondaryRefUrl);
    }
    Networking::NetworkTaskPtr<AI::KnowledgeData> LoadRefLogAsync(std::string primaryUrl, std::string secondaryUrl) {
        return Load(std::move(primaryUrl), std::move(secondaryUrl));
    }
    void InvalidateRefLog() { Invalidate(); }

    /// Appends a match's log to the primary part. The agent has written an at sign wherever the recording's name
    /// belongs, and this puts the name in.
    void Add(const AI::KnowledgeData& newLog, std::string_view fileName);

private:
    bool IsInUse() const override { return UseRefLogs(); }

    static const Texts _refLogTexts;
};
