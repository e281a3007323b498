#pragma once

#include <cstdint>
#include <vector>

#include "recording/RecordFormatMode.h"

struct JudgeTennisAction;

/// The recording of one match, in memory. GameRecorder fills it.
struct Record {
    RecordFormatMode FormatMode = RecordFormatMode::Full;
    std::int32_t RandomSeed = 0;
    float Duration = 0;  // simulated seconds

    /// One for each serve. They belong to their pool, which takes them back when the next recording starts.
    std::vector<JudgeTennisAction*> JudgeTennisActions;

    /// Makes the pools anew, each large enough for a usual match.
    static void InitRecordPools();
    /// Takes back all that the pools have handed out.
    static void ResetRecordPools();
};
