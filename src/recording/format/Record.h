#pragma once

#include <cstdint>
#include <optional>
#include <span>
#include <vector>

#include "recording/format/RecordFormatMode.h"

struct JudgeTennisAction;

/// The recording of one match, in memory. GameRecorder fills it.
struct Record {
    /// Steps, both ends included.
    struct RecordRange {
        std::int32_t StartFrame, EndFrame;

        bool Contains(std::int32_t frame) const { return StartFrame <= frame && frame <= EndFrame; }
    };

    RecordFormatMode FormatMode = RecordFormatMode::Full;
    std::int32_t RandomSeed = 0;
    float Duration = 0;  // simulated seconds, those that were cut out too
    std::int32_t TotalFrameCount = 0;

    /// One for each serve. They belong to their pool, which takes them back when the next recording starts.
    std::vector<JudgeTennisAction*> JudgeTennisActions;

    /// From the serve to so many steps after its point, but never into the next serve.
    RecordRange GetServeRangeUntilGoal(std::size_t serveId, std::int32_t framesAfterGoal) const;
    /// Keeps of every other serve its rally and `afterGoalTime` seconds; without an id, of all. If what is kept ends
    /// before `frameToCutAfter`, the steps from there on stay too, as the end of the serve that they belong to.
    void RemoveServe(std::optional<std::size_t> serveId, float afterGoalTime,
                     std::optional<std::int32_t> frameToCutAfter = {});
    /// Joins the ranges, which must ascend, and numbers their steps as if no others had been recorded.
    void CutRecordRanges(std::span<const RecordRange> rangesToKeep);

    /// Makes the pools anew, each large enough for a usual match.
    static void InitRecordPools();
    /// Takes back all that the pools have handed out.
    static void ResetRecordPools();
};
