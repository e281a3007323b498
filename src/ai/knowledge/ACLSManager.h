#pragma once

#include "ai/knowledge/AgentLogManager.h"
#include "data/profile/PlayerAgent.h"

/// The log of the stretches of each uploaded recording in which the agent learned from the player. There is one:
/// Grid::ACLS.
class ACLSManager : public AgentLogManager {
public:
    ACLSManager();

    /// Only full recordings hold the frames that the log points at.
    bool UseAcls() const;

    const std::optional<AI::KnowledgeData>& CurrentAclsData() const { return _log; }

    Networking::NetworkTaskPtr<AI::KnowledgeData> LoadAclsDataAsync(const Data::PlayerAgent& agent) {
        return Load(agent.PrimaryAclsUrl, agent.SecondaryAclsUrl);
    }
    Networking::NetworkTaskPtr<AI::KnowledgeData> LoadAclsDataAsync(std::string primaryUrl, std::string secondaryUrl) {
        return Load(std::move(primaryUrl), std::move(secondaryUrl));
    }
    void InvalidateAclsData() { Invalidate(); }

    /// `acls` is the texts of the match's segments, one after the other. The entry goes into both parts.
    void AddACLSEntry(std::string_view acls, std::string_view recordingFileName);

private:
    bool IsInUse() const override { return UseAcls(); }

    static const Texts _aclsTexts;
};
