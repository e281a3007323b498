#pragma once

#include <memory>

#include "engine/base/Bytes.h"
#include "recording/format/RecordFormatMode.h"
#include "support/TestMatch.h"

struct Record;

/// A TestMatch that is recorded in the given format, and that can be watched again.
class RecordedMatch : public TestMatch {
public:
    explicit RecordedMatch(RecordFormatMode format, TestMatchSettings settings = {.IsPlayedByWalls = true});

    /// What is being recorded.
    Record& Recording() const;

    /// Until so many serves have begun in all, and a second longer.
    void PlayServes(std::size_t count);
    /// Ends the match if it runs, and gives the recording's file.
    engine::Bytes Finish();

    /// Reads the file and starts its replay.
    std::shared_ptr<Record> Watch(engine::ByteView file);
    void WatchToTheEnd();
};
