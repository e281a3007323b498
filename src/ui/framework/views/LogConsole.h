#pragma once

#include <deque>
#include <string>

#include "engine/base/Log.h"
#include "ui/framework/lists/VirtualListView.h"

namespace UI {

/// The latest messages of the log, for a developer without a terminal: assets/ui/Developer/LogConsole.xml.
class LogConsole : public engine::Component {
public:
    static constexpr std::size_t MostEntries = 2048;

    struct LogEntry {
        std::string Text;
        engine::LogLevel Type;
    };

    const std::deque<LogEntry>& Entries() const { return _log; }
    void Clear();

    template <class V> static void Fields(V& v) {
        v("_panel", &LogConsole::_panel);
        v("_list", &LogConsole::_list);
        v("OnShownChanged", &LogConsole::OnShownChanged);
        v("Clear", &LogConsole::Clear);
    }

protected:
    void OnCreate() override;

private:
    void OnFrame() override;
    void OnShownChanged(bool isShown) { _panel->SetActive(isShown); }

    engine::Ref<engine::SceneObject> _panel;
    engine::Ref<VirtualListView> _list;
    std::deque<LogEntry> _log;
    bool _isListStale = false;
};

}  // namespace UI
