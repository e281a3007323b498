#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <string_view>

#include "engine/base/Event.h"
#include "services/analytics/EventParameters.h"

/// Stores all analytics in a file of the data folder, with one line of JSON for each event. Nothing is sent from this
/// machine.
///
/// {"time":1700000000000,"channel":"app","event":"Help","parameters":{"Type":"FAQ"}}
///
/// Only some events have a "value". Main thread only.
class AnalyticsJournal {
public:
    /// When the file is full it is renamed to "<path>.old", and a new one begins; so both together never need more than
    /// twice this size.
    static constexpr std::uintmax_t MaxFileBytes = 2'500'000;

    // The two services that the game reports to.
    static constexpr std::string_view AppEvents = "app";
    static constexpr std::string_view Usage = "usage";

    /// Raised with each line, also if the file cannot be written.
    static inline engine::Event<const engine::Json&> Recorded_E;

    static std::string Path();
    /// Whether the file can be written.
    static bool IsAvailable() { return Append(""); }

    static void Record(std::string_view channel, std::string_view event, std::optional<float> value = {},
                       const EventParameters& parameters = {});

private:
    static bool Append(const std::string& line);
};
