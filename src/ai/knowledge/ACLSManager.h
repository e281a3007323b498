#pragma once

#include "ai/knowledge/AgentLogManager.h"
#include "data/profile/PlayerAgent.h"

/// The log that tells in which parts of each uploaded recording the agent learned from the player. There is only one:
/// Grid::ACLS.
class ACLSManager : public AgentLogManager {
public:
    ACLSManager();

    /// Whether the log is kept: only full recordings have the frames to which it points.
    bool UseAcls() const;

    const std::optional<AI::KnowledgeData>& CurrentAclsData() const { return _log; }

    Networking::NetworkTaskPtr<AI::KnowledgeData> LoadAclsDataAsync(const Data::PlayerAgent& agent) {
        return Load(agent.PrimaryAclsUrl, agent.SecondaryAclsUrl);
    }
    Networking::NetworkTaskPtr<AI::KnowledgeData> LoadAclsDataAsync(std::string primaryUrl, std::string secondaryUrl) {
        return Load(std::move(primaryUrl), std::move(secondaryUrl));
    }
    void InvalidateAclsData() { Invalidate(); }

    /// `acls` contains the texts of the match's segments, one after the other. The entry is added to both parts.
    void AddACLSEntry(std::string_view acls, std::string_view recordingFileName);

private:
    bool IsInUse() const override { return UseAcls(); }

    static const Texts _aclsTexts;
};
