#include "devtools/log/LogUI.h"

#include "core/diagnostics/Log.h"
#include "core/session/Grid.h"
#include "core/session/SaveUtils.h"
#include "devtools/files/FileMenus.h"
#include "engine/base/Format.h"
#include "engine/base/Utf8.h"
#include "engine/scene/Scene.h"
#include "engine/ui/files/Template.h"
#include "presentation/quality/FPSCounter.h"
#include "presentation/quality/GraphicsController.h"
#include "recording/recorder/GameRecorder.h"
#include "ui/framework/views/LogConsole.h"

using engine::Format;

LogUI::LogUI() : OverlayPanel("Log", "Log", {&FrameRate, &Save, &Console, &Text}) {
    WhenClicked(Save, [this] { OnSave(); });
    Bind(
        Console, [] { return engine::Scenes::Find<UI::LogConsole>() != nullptr; },
        [](bool isShown) {
            if (isShown) {
                engine::Scenes::KeepAcrossLoads(engine::Template::Load("Developer/LogConsole").Instantiate());
            } else {
                engine::Destroy(engine::Scenes::Find<UI::LogConsole>()->Object());
            }
        });
}

void LogUI::OnShown() {
    _hook = engine::Log::AddHook(std::bind_front(&LogUI::OnMessage, this));
}

void LogUI::OnHidden() {
    _hook.Disconnect();
}

void LogUI::Refresh() {
    const float rate = Grid::GraphicsController ? Grid::GraphicsController->FPSCounter().FPS() : 0;
    FrameRate.Text = Format("Log: {0:0.0}", rate);
    Save.IsInteractable = Grid::UI != nullptr;
}

void LogUI::OnMessage(std::string_view text, std::string_view stack, engine::LogLevel level) {
    std::string entry = Format("\n--------{0} {1}\n{2}", ++_messagesCount, engine::ToText(level), text);
    if (level >= engine::LogLevel::Error && !stack.empty()) entry += Format("\n{0}", stack);
    _log += entry;

    Text.Text = entry + Text.Text;
    if (Text.Text.size() > LogForDisplayMaxLength) {
        Text.Text = std::string(engine::Utf8::Left(Text.Text, LogForDisplayMaxLength)) +
                    "\n=======\nLog truncated for displaing";
    }
}

void LogUI::OnSave() {
    FileSaveMenu::Get().Init(
        "log", [this](const std::string& name, bool isLocal) { SaveAs(name, isLocal); }, /*exit*/ nullptr);
}

/// Stops listening while it writes the whole log to the game's own log, because it would hear all of it again.
void LogUI::SaveAs(const std::string& name, bool isLocal) {
    _hook.Disconnect();
    ::Log::Write("Save log " + _log);
    if (IsShown()) OnShown();
    if (isLocal) SaveUtils::SaveBytes("/Logs/" + engine::Files::SafeName(name) + ".txt", engine::AsBytes(_log));
}

LoggingUI::LoggingUI() : OverlayPanel("Log", "Logs in recordings", {&SaveLogsToRecord}) {
    Bind(
        SaveLogsToRecord, [] { return Grid::GMR && Grid::GMR->SaveLogsToRecord; },
        [](bool isOn) {
            if (Grid::GMR) Grid::GMR->SaveLogsToRecord = isOn;
        });
}
