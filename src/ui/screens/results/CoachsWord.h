#pragma once

#include <optional>
#include <string>

#include "core/types/MatchTypes.h"

struct MatchStatisticsData;

/// What the coach says after a defeat: first what went well, then what cost the most points. To somebody who has left
/// many skill points lying about he names those instead, every other time. Against a net player his advice is
/// the lob, and every third time another one.
struct CoachsWord {
    std::string Text;
    /// That helps against it, if there is one. He offers it when he says so for the second time, and the lob at once.
    std::optional<TutorialType> Lesson;

    /// He remembers what he has said, also after a restart, and if there is a reason for the defeat, he never uses the
    /// same words twice running. `skillPoints` were unspent when the match began.
    static CoachsWord After(const MatchStatisticsData& match, std::int32_t skillPoints = 0);
};
