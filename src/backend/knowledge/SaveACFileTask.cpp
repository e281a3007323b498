/*
 * Stores an agent's knowledge on the server in two stages: the files are uploaded side by side,
 * then one request enters them in the profile. Save drives both and sends the request only if the
 * uploads as a group have not failed. Register changes the local record only after the server has
 * accepted the files, so after a failure InvalidateAndReload still finds the old addresses there.
 * The handles of both stages are members so that Cancel can reach them.
 */
#include "backend/knowledge/SaveACFileTask.h"

#include "ai/knowledge/ACLSManager.h"
#include "ai/knowledge/ACManager.h"
#include "ai/knowledge/RefManager.h"
#include "backend/files/ParseSdkUtility.h"
#include "backend/messages/FileMessages.h"
#include "backend/requests/Backend.h"
#include "backend/tasks/CompositeTask.h"
#include "core/diagnostics/Log.h"
#include "core/session/Grid.h"
#include "core/session/SessionController.h"
#include "core/types/Global.h"
#include "data/profile/PlayerData.h"

namespace Networking::Tasks {

// The target id is taken and cleared in one step, so that the next save does not go to the same
// player. `_player` is derived from `_targetPlayer`, which must therefore stay declared before it
// in the class.
SaveACFileTask::SaveACFileTask(engine::DateTime creationTime, AI::KnowledgeData knowledge, AI::KnowledgeData refLog,
                               AI::KnowledgeData aclsLog)
    : _creationTime(creationTime),
      _knowledge(std::move(knowledge)),
      _refLog(std::move(refLog)),
      _aclsLog(std::move(aclsLog)),
      _targetPlayer(std::exchange(Grid::BE->TargetPlayerID, {})),
      _player(_targetPlayer.empty() ? Grid::SEC->Player() : nullptr) {}

// Either handle is still null if its stage has not begun. Save and Register test IsCompleted after
// their waits to notice that the task was canceled meanwhile.
bool SaveACFileTask::Cancel() {
    if (_allUploads) _allUploads->Cancel();
    if (_registration) _registration->TryCancel();
    SetCanceled();
    Grid::ACM().InvalidateAcData();
    return true;
}

engine::Routine SaveACFileTask::Save() {
    _knowledgeFiles = StartUploads("ac", _knowledge);
    if (Grid::RefLog->UseRefLogs()) _refFiles = StartUploads("ref", _refLog);
    if (Grid::ACLS->UseAcls()) _aclsFiles = StartUploads("acls", _aclsLog);

    std::vector<NetworkTaskPtr<>> uploads;
    // A log that is not kept has two empty handles, so testing Primary covers the pair. With one
    // of the two logs kept, four uploads are grouped.
    for (const Uploads* files : {&_knowledgeFiles, &_refFiles, &_aclsFiles}) {
        if (files->Primary) uploads.insert(uploads.end(), {files->Primary, files->Secondary});
    }
    _allUploads = StartTask<CompositeTask>(std::move(uploads));
    co_await _allUploads;

    if (!IsCompleted() && !FailedWith(*_allUploads)) co_await Register();
    if (IsFaulted()) InvalidateAndReload();
}

// The kind gives the file names: "ac" yields "ac_primary" and "ac_secondary".
SaveACFileTask::Uploads SaveACFileTask::StartUploads(const std::string& kind, const AI::KnowledgeData& data) const {
    return {
        ParseSdkUtility::SaveFileAsync(kind + "_primary", data.Primary, RetryCount, UploadTimeout, _creationTime),
        ParseSdkUtility::SaveFileAsync(kind + "_secondary", data.Secondary, RetryCount, UploadTimeout, _creationTime)};
}

// Must run after the uploads have succeeded, because it reads the result of each existing upload
// at once.
engine::Routine SaveACFileTask::Register() {
    const auto stored = [](const Upload& upload) { return upload ? upload->Result()->Stored : std::nullopt; };
    const auto target = _targetPlayer.empty() ? std::nullopt : std::optional(_targetPlayer);
    const Messages::SetUserDataFilesRequest message{.ACData = stored(_knowledgeFiles.Primary),
                                                    .ACDataSec = stored(_knowledgeFiles.Secondary),
                                                    .PrimaryAcDataCrc = _knowledge.PrimaryCrc.value_or(0),
                                                    .SecondaryAcDataCrc = _knowledge.SecondaryCrc.value_or(0),
                                                    .ACLSData = stored(_aclsFiles.Primary),
                                                    .ACLSDataSec = stored(_aclsFiles.Secondary),
                                                    .RefData = stored(_refFiles.Primary),
                                                    .RefDataSec = stored(_refFiles.Secondary),
                                                    .PlayerId = target};
    Log::Write(LogCategory::ACManager, "Start updating data urls");
    _registration = Grid::Backend->SendRequest(message);
    co_await _registration;
    if (IsCompleted()) co_return;

    if (FailedWith(*_registration)) {
        Log::WriteWarning(LogCategory::ACManager, "Failed to update data urls. {0}: {1}", ErrorCode(), ErrorMessage());
        co_return;
    }
    // Files saved for another player must not change the record of the one who is logged in.
    if (_player) UpdateAgentRecord();
    Grid::BE->IsKnowledgeBeenChecked = true;
    Grid::BE->ResetLocalUserDataFiles();
    Log::Write(LogCategory::ACManager, "Data urls successfully updated");
    SetCompleted();
}

// Creates the agent if the player has none yet. The addresses of a log that is not kept stay as
// they were.
void SaveACFileTask::UpdateAgentRecord() const {
    const auto takeUrls = [](const Uploads& files, std::string& primaryUrl, std::string& secondaryUrl) {
        if (!files.Primary) return;

        primaryUrl = files.Primary->Result()->Url();
        secondaryUrl = files.Secondary->Result()->Url();
    };
    Data::PlayerAgent& agent = _player->Agent ? *_player->Agent : _player->Agent.emplace();
    takeUrls(_knowledgeFiles, agent.PrimaryAcDataUrl, agent.SecondaryAcDataUrl);
    takeUrls(_refFiles, agent.PrimaryRefUrl, agent.SecondaryRefUrl);
    takeUrls(_aclsFiles, agent.PrimaryAclsUrl, agent.SecondaryAclsUrl);
    agent.PrimaryAcDataCrc = _knowledge.PrimaryCrc;
    agent.SecondaryAcDataCrc = _knowledge.SecondaryCrc;
    agent.AcVersion = Global::VERSION;
}

// Drops all three kinds of data before loading them again from the player's record. For another
// player, or without an agent, there is nothing to load from, so it stops after dropping them.
void SaveACFileTask::InvalidateAndReload() const {
    Grid::BE->ResetLocalUserDataFiles();
    Grid::ACM().InvalidateAcData();
    Grid::ACLS->InvalidateAclsData();
    Grid::RefLog->InvalidateRefLog();
    if (!_player || !_player->Agent) return;

    Grid::ACM().LoadAcDataAsync(*_player->Agent, /*useCache*/ true);
    Grid::ACLS->LoadAclsDataAsync(*_player->Agent);
    Grid::RefLog->LoadRefLogAsync(*_player->Agent);
}

}  // namespace Networking::Tasks
