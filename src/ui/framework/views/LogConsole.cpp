#include "ui/framework/views/LogConsole.h"

#include "engine/ui/files/LayoutClass.h"
#include "engine/ui/files/StyleSheet.h"
#include "engine/ui/graphics/Text.h"

namespace UI {
namespace {

class LogEntryItem : public ListItem<LogConsole::LogEntry> {
    void OnSetData() override {
        const engine::LogLevel type = Data().Type;
        engine::Text& label = *Object().GetInChildren<engine::Text>();
        label.Set(Data().Text);
        label.SetColor(engine::StyleSheet::Colors(type == engine::LogLevel::Information ? "white"
                                                  : type == engine::LogLevel::Warning   ? "yellow"
                                                                                        : "loss"));
    }
};

const engine::LayoutClass<LogEntryItem> logEntryItemClass{"LogEntryItem"};
const engine::LayoutClass<LogConsole> logConsoleClass{"LogConsole"};

}  // namespace

void LogConsole::OnCreate() {
    WhileAlive += engine::Log::AddHook([this](std::string_view text, std::string_view, engine::LogLevel level) {
        if (_log.size() == MostEntries) _log.pop_front();
        _log.push_back({std::string(text), level});
        _isListStale = true;
    });
}

void LogConsole::Clear() {
    _log.clear();
    _isListStale = true;
}

void LogConsole::OnFrame() {
    if (!_panel->IsActive() || !std::exchange(_isListStale, false)) return;

    const glm::vec2 scrolled = _list->ScrollRect()->Content()->AnchoredPosition();
    _list->SetData(std::vector(_log.begin(), _log.end()));
    _list->ScrollRect()->Jump(scrolled);
}

}  // namespace UI
