#include "support/GameRig.h"

#include <gtest/gtest.h>

#include "core/diagnostics/BackendLog.h"
#include "core/diagnostics/Diagnostics.h"
#include "ui/framework/windows/MessageBox.h"
#include "ui/framework/windows/UIManager.h"

GameRig::GameRig() {
    StartDiagnostics();
    BackendLog::InitCustomLogger();
}

GameRig::~GameRig() {
    Settle();
    for (const std::string& report : TakeBugReports()) ADD_FAILURE() << "Unexpected bug report:\n" << report;
}

std::vector<std::string> GameRig::Telemetry(std::string_view holding) const {
    std::vector<std::string> records = Datagrams();
    std::erase_if(records, [holding](const std::string& record) { return record.find(holding) == record.npos; });
    return records;
}

std::vector<std::string> GameRig::TakeBugReports() {
    const std::vector<std::string> reports = Telemetry("<t>FileBug</t>");
    return {reports.begin() + std::exchange(_takenReports, reports.size()), reports.end()};
}

void GameRig::AnswerMessage() {
    if (auto* message = dynamic_cast<UI::MessageBox*>(UIManager::GetOpenedWindow("MessageBox"))) message->OnOkClicked();
}
