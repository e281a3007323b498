#pragma once

#include <optional>
#include <string>

#include "core/types/MatchTypes.h"

struct MatchStatisticsData;

/// What the coach says after a defeat: first what went well, then what cost the most points. To somebody who has left
/// many skill points lying about he names those instead, every other time.
struct CoachsWord {
    std::string Text;
    std::optional<TutorialType> Lesson;  // that helps against it, when he says so for the second time

    /// None in the rare match without any reason. He remembers what he has said, also after a restart, and never says
    /// the same twice running.
    static std::optional<CoachsWord> After(const MatchStatisticsData& match, std::int32_t skillPoints = 0);
};
