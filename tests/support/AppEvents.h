#pragma once

#include <string_view>
#include <vector>

#include "services/analytics/AnalyticsJournal.h"

/// Collects the analytics from its construction on.
class AppEvents {
public:
    AppEvents()
        : _listener(AnalyticsJournal::Recorded_E.Connect([this](const engine::Json& line) { All.push_back(line); })) {}
    AppEvents(const AppEvents&) = delete;

    /// Lines of the journal.
    std::vector<engine::Json> All;

    std::vector<engine::Json> Named(std::string_view event) const {
        std::vector<engine::Json> found = All;
        std::erase_if(found, [&](const engine::Json& line) { return line["event"] != engine::Json(event); });
        return found;
    }

    /// Name, value and parameters of each, for comparing: `Help {"Type":"FAQ"}`, `FBConnect=1 {}`.
    std::vector<std::string> Take() {
        std::vector<std::string> texts;
        for (const engine::Json& line : std::exchange(All, {})) {
            const std::string value = line.Has("value") ? "=" + engine::ToText(line["value"].As<double>()) : "";
            texts.push_back(line["event"].As<std::string>() + value + " " + line["parameters"].ToString());
        }
        return texts;
    }

private:
    engine::Connection _listener;
};
