#include "support/RecordedMatch.h"

#include "core/session/Grid.h"
#include "match/referee/Judge.h"
#include "match/referee/statistics/MatchStatisticsData.h"
#include "recording/format/Record.h"
#include "recording/recorder/GameRecorder.h"
#include "recording/replay/ReplayStart.h"

namespace {

constexpr int StepsOfALongMatch = 60'000;

TestMatchSettings WithFormat(TestMatchSettings settings, RecordFormatMode format) {
    settings.Format = format;
    return settings;
}

}  // namespace

RecordedMatch::RecordedMatch(RecordFormatMode format, TestMatchSettings settings)
    : TestMatch(WithFormat(settings, format)) {}

Record& RecordedMatch::Recording() const {
    return *Grid::GMR->CurrentRecord();
}

void RecordedMatch::PlayServes(std::size_t count) {
    StepsUntil([&] { return Grid::JDG->MatchStatistics()->ServesStatistics.size() >= count; }, StepsOfALongMatch);
    Steps(50);
}

engine::Bytes RecordedMatch::Finish() {
    Grid::JDG->InterruptAndEndMatch(/*isTimeLimitInterruption*/ false, /*isReplayEndMatchInterruption*/ false);
    return Recording().ToBytes();
}

std::shared_ptr<Record> RecordedMatch::Watch(engine::ByteView file) {
    Record::ResetRecordPools();
    auto record = std::make_shared<Record>("watched");
    record->DecompressAndLoadFromBytes(file);
    ReplayStart::Prepare(*record, {});
    ReplayStart::Play(record, {});
    return record;
}

void RecordedMatch::WatchToTheEnd() {
    StepsUntil([] { return !Grid::JDG->IsMatchPlaying(); }, StepsOfALongMatch);
}
