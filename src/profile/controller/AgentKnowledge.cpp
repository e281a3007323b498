#include "profile/controller/AgentKnowledge.h"

#include "ai/knowledge/ACLSManager.h"
#include "ai/knowledge/ACManager.h"
#include "ai/knowledge/RefManager.h"
#include "ai/learning/PluginAI.h"
#include "backend/requests/Backend.h"
#include "competition/league/LeagueController.h"
#include "core/diagnostics/BackendLog.h"
#include "core/diagnostics/Log.h"
#include "core/session/Grid.h"
#include "match/character/model/Character.h"
#include "match/referee/CharactersManager.h"
#include "recording/recorder/GameRecorder.h"

namespace AgentKnowledge {

namespace {

void AppendToLogs(const PluginAI& agent, bool updateAcls) {
    const std::string recording = Grid::BE->GetParseRecFileName();
    if (updateAcls && Grid::ACLS->UseAcls()) {
        std::string segments;
        for (const ACLSLog& segment : Grid::GMR->acls()) segments += segment.ToString();
        BackendLog::Send(LogEvent::ACLS, "FULL", segments);
        Grid::ACLS->AddACLSEntry(segments, recording);
    }
    if (Grid::RefLog->UseRefLogs()) Grid::RefLog->Add(agent.CurrentRefLog(), recording);
}

}  // namespace

void Load(const Data::PlayerAgent& agent) {
    Grid::ACLS->LoadAclsDataAsync(agent);
    Grid::RefLog->LoadRefLogAsync(agent);
    Grid::ACM().LoadAcDataAsync(agent, /*useCache*/ true);
}

void SaveKnowledgeFiles(bool updateAcls) {
    PluginAI& agent = *Grid::CHM->PlayerCharacter()->PluginAI;
    const AI::KnowledgeData knowledge = agent.GetKnowledgeData();
    Grid::ACM().CurrentAcData = knowledge;
    AppendToLogs(agent, updateAcls);
    if (knowledge.IsEmpty()) return;

    const AI::KnowledgeSize start = agent.StartKnowledgeActionsCount(), end = agent.EndKnowledgeActionsCount();
    if (end.Primary < start.Primary || end.Secondary < start.Secondary) {
        Log::WriteWarning(LogCategory::ACManager, "Knowledge actions count decreased from {0} to {1}", start, end);
        Grid::BugReporter->SendAutoReport(
            "Agent knowledge decreased",
            engine::Format("Start actions count: {0}, End actions count: {1}", start, end));
        return;
    }
    Grid::ACM().SaveKnowledgeAsync(Grid::LGU->RecordingCreationTime(), knowledge,
                                   Grid::RefLog->CurrentRefLogData().value_or(AI::KnowledgeData{}),
                                   Grid::ACLS->CurrentAclsData().value_or(AI::KnowledgeData{}));
}

void OnAcFileCancel(const Data::PlayerAgent& agent) {
    Grid::BE->ResetLocalUserDataFiles();
    Grid::ACLS->InvalidateAclsData();
    Grid::RefLog->InvalidateRefLog();
    Grid::ACM().InvalidateAcData();
    Load(agent);
}

}  // namespace AgentKnowledge
