#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <string_view>

#include "engine/base/Event.h"
#include "services/analytics/EventParameters.h"

/// Where all analytics end: a file in the data folder with one line of JSON for each event. Nothing leaves the machine.
///
///     {"time":1700000000000,"channel":"app","event":"Help","parameters":{"Type":"FAQ"}}
///
/// "value" is there only for an event that has one. Main thread only.
class AnalyticsJournal {
public:
    /// A full file becomes "<path>.old" and a new one begins, so the two together never take more than twice this.
    static constexpr std::uintmax_t MaxFileBytes = 2'500'000;

    // The two services that the game reports to.
    static constexpr std::string_view AppEvents = "app";
    static constexpr std::string_view Usage = "usage";

    /// With the line, also when the file cannot be written.
    static inline engine::Event<const engine::Json&> Recorded_E;

    static std::string Path();
    /// Whether its file can be written.
    static bool IsAvailable() { return Append(""); }

    static void Record(std::string_view channel, std::string_view event, std::optional<float> value = {},
                       const EventParameters& parameters = {});

private:
    static bool Append(const std::string& line);
};
