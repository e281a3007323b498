#include "competition/results/MatchFiles.h"

#include "ai/knowledge/ACManager.h"
#include "ai/learning/PluginAI.h"
#include "backend/messages/GetUserDataResponse.h"
#include "backend/recordings/SaveRecordingTask.h"
#include "backend/requests/Backend.h"
#include "core/diagnostics/BackendLog.h"
#include "core/diagnostics/BuildVersion.h"
#include "core/runtime/AutobugAssertation.h"
#include "core/session/Grid.h"
#include "engine/base/Format.h"
#include "match/character/model/Character.h"
#include "match/referee/CharactersManager.h"
#include "match/referee/Judge.h"
#include "profile/controller/PlayerController.h"
#include "recording/format/Record.h"
#include "recording/recorder/GameRecorder.h"
#include "ui/screens/main/MainScreen.h"

namespace {

/// The name under which the agent's knowledge is uploaded; empty for a match after which it is not.
std::string_view KnowledgeFileName(MatchTypes type) {
    switch (type) {
        case MatchTypes::League: return "league";
        case MatchTypes::Quick: return "quick";
        case MatchTypes::Tournament: return "tournament";
        default: return {};
    }
}

}  // namespace

engine::Routine MatchFiles::SaveGameFiles(Recording recording) {
    if (!recording.Record) {
        Screens::MainScreen::Show();
        co_return;
    }

    const std::string_view knowledgeFile = KnowledgeFileName(recording.Record->MatchType);
    const auto upload = SaveRecordingFileAsync("file", recording);
    if (knowledgeFile.empty()) co_return;

    // The agent's logs contain the name of the recording's file, so that must be known first.
    while (!Grid::BE->parse_RecFile && !upload->IsCompleted()) co_await engine::NextFrame();
    if (upload->IsCanceled()) co_return;  // the game is being unloaded, and the players with it

    Grid::PLC->SaveKnowledgeFiles(knowledgeFile, /*update_ACLS*/ true);
}

engine::Routine MatchFiles::SaveServerFiles(Recording recording) {
    const auto upload = SaveRecordingFileAsync("Server_replay_", recording);
    while (Grid::BE->parse_RecFile && !upload->IsCompleted()) co_await engine::NextFrame();
    if (!Grid::CHM->PlayerCharacter()->PluginAI->IsSaveKnowledge()) co_return;

    Grid::BE->TargetPlayerID = recording.Fixture->playerID_0;
    Grid::PLC->SaveKnowledgeFiles("league", /*update_ACLS*/ false);
}

void MatchFiles::CancelRecordingUpload() {
    if (_saveRecordTask && !_saveRecordTask->IsCompleted()) _saveRecordTask->Cancel();
}

std::string MatchFiles::FileName(std::string_view prefix, const Recording& recording) {
    const LeagueFixtures& fixture = *recording.Fixture;
    std::string name(prefix);
    if (fixture.TopPlayer && fixture.TopPlayer->UserData) {
        const PlayerData& opponent = *fixture.TopPlayer->UserData;
        name += engine::Format("L{0}_OL{1}_R{2}_OR{3}", Grid::PLC->PlayerLevel(),
                               opponent.PlayerCharacterParams.MasteryLevel, Grid::PLC->EloRating(), opponent.EloRating);
    }
    return name + engine::Format("_{0}-{1}_{2}-{3}_{4}_build_{5}", recording.Record->BottomPlayerName,
                                 recording.Record->TopPlayerName, fixture.score_0, fixture.score_1,
                                 Grid::JDG->CurrentAndLastMatchType(), BuildVersion::ID());
}

Networking::NetworkTaskPtr<> MatchFiles::SaveRecordingFileAsync(std::string_view prefix, const Recording& recording) {
    _recordingCreationTime = engine::DateTime::UtcNow();
    AutobugAssertation::IsNotNull(recording.Record, "record to save cannot be null");
    AutobugAssertation::IsNotNull(recording.Fixture, "fixture to save cannot be null");
    BackendLog::Send(LogEvent::ui, "SaveRecordingFile");

    const std::string fileName = FileName(prefix, recording);
    CancelRecordingUpload();
    _saveRecordTask = Networking::StartTask<Networking::Tasks::SaveRecordingTask>(
        _recordingCreationTime, recording.Record, fileName, recording.Fixture, recording.Rating,
        recording.IsDevCompleted);
    SaveDmrLogs(*recording.Fixture, fileName);
    Grid::GMR->DeleteAllRecordings();
    return _saveRecordTask;
}

void MatchFiles::SaveDmrLogs(const LeagueFixtures& fixture, const std::string& recFileName) const {
    if (Grid::GMR->RecorderFormatMode() != RecordFormatMode::Full) return;

    const engine::Bytes top = Grid::CHM->OpponentCharacter()->PluginAI->GetDmrLog();
    const engine::Bytes bottom = Grid::CHM->PlayerCharacter()->PluginAI->GetDmrLog();
    BackendLog::SendMod(LogEvent::fileACLog, "DMR",
                        engine::Format("DMR_Toplog {0} {1}kb DMR_Bottlog {2} {3}kb", fixture.playerID_1,
                                       top.size() / 1024, fixture.playerID_0, bottom.size() / 1024));

    const auto upload = [&](const engine::Bytes& log, std::string_view side, std::string logType) {
        if (log.empty()) return;

        ACManager::SaveDMRLogAsync(_recordingCreationTime, engine::Format("{0}_{1}", recFileName, side), log,
                                   std::move(logType), "none", "none");
    };
    upload(top, "TopPlayer", "DMR_Top");
    upload(bottom, "BottomPlayer", "DMR_Botton");
}
