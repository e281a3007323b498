#include "ui/screens/files/FileUploadWindow.h"

#include <utility>

#include "core/diagnostics/BackendLog.h"
#include "core/text/LocalizationManager.h"
#include "engine/ui/files/LayoutClass.h"
#include "ui/framework/windows/UIManager.h"
#include "ui/framework/windows/WindowSample.h"

namespace {

constexpr std::string_view DefaultFileName = "file";

const engine::LayoutClass<AgentUpload> agentUploadClass{"AgentUpload"};
const engine::LayoutClass<RecordUpload> recordUploadClass{"RecordUpload"};

const UI::WindowSample agentUploadSample{"AgentUpload", [] {
                                             AgentUpload::Get().Init(
                                                 /*record*/ nullptr,
                                                 LocalizationManager::Text("file.upload.titeKnowledge"),
                                                 LocalizationManager::Text("file.upload.textKnowledge"),
                                                 [](const auto&, const auto&) {}, [](const auto&) {});
                                         }};

const UI::WindowSample recordUploadSample{"RecordUpload", [] {
                                              dynamic_cast<RecordUpload&>(*UIManager::GetWindow("RecordUpload"))
                                                  .Init(/*record*/ nullptr, "Vera - Finn", "2:1",
                                                        [](const auto&, const auto&) {}, [](const auto&) {});
                                          }};

}  // namespace

void FileUploadWindow::Init(std::shared_ptr<Record> record, const std::string& title, const std::string& text,
                            ConfirmCallback confirm, CancelCallback cancel) {
    if (_input) _input->Set("");
    _titleText->Set(title);
    _messageText->Set(text);
    _yesText->Set(cancel ? LocalizationManager::Text("file.upload.btnUpload") : "Ok");
    _cancelButton->SetActive(static_cast<bool>(cancel));

    _record = std::move(record);
    _confirm = std::move(confirm);
    _cancel = std::move(cancel);
    UIManager::OpenWindow(Name(), /*closeOthers*/ true);
}

std::string FileUploadWindow::GetFileName() const {
    const std::string name = _input ? _input->Get() : "";
    return name.empty() ? std::string(DefaultFileName) : name;
}

void FileUploadWindow::OnClickUpload() {
    Close();
    _cancel = nullptr;
    if (const auto confirm = std::exchange(_confirm, nullptr)) confirm(std::exchange(_record, nullptr), GetFileName());
    OnUploadEvent();
}

void FileUploadWindow::OnClickCancel() {
    Close();
    _confirm = nullptr;
    _record = nullptr;
    if (const auto cancel = std::exchange(_cancel, nullptr)) cancel(GetFileName());
    OnCancelEvent();
}

AgentUpload& AgentUpload::Get() {
    auto* window = dynamic_cast<AgentUpload*>(UIManager::GetWindow("AgentUpload"));
    AutobugAssertation::IsNotNull(window, "AgentUpload is missing");
    return *window;
}

void AgentUpload::OnUploadEvent() {
    BackendLog::Send(LogEvent::fileAC, "Save", "1");
    AgentUploadWindowClosed_E.Raise();
}

void AgentUpload::OnCancelEvent() {
    BackendLog::Send(LogEvent::fileAC, "Save", "0");
    AgentUploadWindowClosed_E.Raise();
}
