#include "ai/knowledge/ACLSManager.h"

#include "core/session/Grid.h"
#include "recording/recorder/GameRecorder.h"

const AgentLogManager::Texts ACLSManager::_aclsTexts{
    .Category = LogCategory::ACLSManager,
    .FailureCode = Networking::ErrorCode::AclsDownloadFailed,
    .AlreadyLoaded = "ACLS data is already loaded",
    .NotInUse = "Don't use ACLS",
    .Loaded = "ACLS data loaded. Size = ({0}KB;{1}KB)",
    .Invalidated = "ACLS data invalidated",
    .Primary = {.Start = "Start downloading primary ACLS from {0}",
                .Empty = "Set empty primary ACLS data",
                .Failure = "Failed to download primary ACLS. {0}",
                .ReportSubject = "Failed to download primary ACLS data"},
    .Secondary = {.Start = "Start downloading secondary ACLS from {0}",
                  .Empty = "Set empty secondary ACLS data",
                  .Failure = "Failed to download secondary ACLS. {0}",
                  .ReportSubject = "Failed to download secondary ACLS data"}};

ACLSManager::ACLSManager() : AgentLogManager(_aclsTexts) {}

bool ACLSManager::UseAcls() const {
    return Grid::GMR->RecorderFormatMode() == RecordFormatMode::Full;
}

void ACLSManager::AddACLSEntry(std::string_view acls, std::string_view recordingFileName) {
    const std::string entry = engine::Format("::{0}::{1}", recordingFileName, acls);
    Append(engine::AsBytes(entry), engine::AsBytes(entry));
}
