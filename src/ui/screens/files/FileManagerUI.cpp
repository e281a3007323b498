#include "ui/screens/files/FileManagerUI.h"

#include "backend/account/BackendManager.h"
#include "backend/files/FileManager.h"
#include "backend/recordings/LoadRecordingTask.h"
#include "core/session/Grid.h"
#include "core/session/SessionController.h"
#include "engine/base/Format.h"
#include "engine/ui/files/LayoutClass.h"
#include "match/referee/MatchInfo.h"

namespace {

// In seconds.
constexpr double FirstServerNameDelay = 1, ServerNamePeriod = 2;

const engine::LayoutClass<FileLoadBtn> fileLoadButtonClass{"FileLoadBtn"};
const engine::LayoutClass<FileManagerUI> fileManagerClass{"FileManagerUI"};

/// Whether the signs may be shown: never during a match.
bool MayShowUploads() {
    return Grid::SEC && (!Grid::SEC->CurrentMatch || Grid::SEC->CurrentMatch->IsComplete);
}

}  // namespace

void FileLoadBtn::Init(std::shared_ptr<const Networking::LoadRecordingTask> task) {
    _task = std::move(task);
    Object().SetActive(true);
}

void FileLoadBtn::OnFrame() {
    if (!_task) return;

    _progressText->Set(engine::Format("{0}%", static_cast<int>(_task->Progress() * 100)));
    if (!_task->IsCompleted()) return;

    _task = nullptr;
    Object().SetActive(false);
}

void FileManagerUI::OnCreate() {
    Instance = this;
    Every(FirstServerNameDelay, ServerNamePeriod, [this] { ShowServerName(); });
}

void FileManagerUI::OpenAgentUploadWindow(const std::string& title, const std::string& text,
                                          FileUploadWindow::ConfirmCallback confirm,
                                          FileUploadWindow::CancelCallback cancel) {
    AgentUpload::Get().Init(/*record*/ nullptr, title, text, std::move(confirm), std::move(cancel));
}

void FileManagerUI::OnFrame() {
    _uploadIndicator->SetActive(!FileManager::IsDone() && MayShowUploads());
}

/// Shows the server's name, except for the usual server of the players.
void FileManagerUI::ShowServerName() const {
    const std::int32_t id = BackendManager::CurrentServerId;
    const ServerInfo* server = id < 1 ? nullptr : BackendManager::GetServerInfo(id);
    _serverName->Set(server ? server->Name : "");
}
