/*
 * Plays one tiebreak without a window and writes its compressed recording to a file. The options
 * are checked before the engine is made, and the recorder gets its format before the match starts.
 * The file is written in one go after the match, so a run that is stopped early leaves no new
 * recording.
 */
#include <iostream>

#include "app/CommandLine.h"
#include "app/Commands.h"
#include "app/Exhibition.h"
#include "core/diagnostics/Diagnostics.h"
#include "core/session/Grid.h"
#include "engine/base/Format.h"
#include "engine/formats/Zip.h"
#include "engine/scene/Engine.h"
#include "engine/storage/Files.h"
#include "match/referee/Judge.h"
#include "recording/format/Record.h"
#include "recording/recorder/GameRecorder.h"

namespace {

int RecordMatch(const CommandLine& commandLine) {
    constexpr double FrameOfOneStep = 0.02;
    // 180,000 steps of 0.02 s are 3,600 s of game time.
    constexpr int StepsOfAnHour = 180'000;

    const auto format = engine::ParseEnum<RecordFormatMode>(commandLine.Text("--format", "Animation"));
    if (!format) throw UsageError("--format takes Full or Animation.");
    const std::string path = commandLine.Text("--record");

    engine::Engine game;
    StartDiagnostics();
    Exhibition::Prepare();
    Grid::GMR->SetRecorderFormatMode(*format);
    Exhibition::Start(Exhibition::Describe(commandLine.Integer("--seed", 1)));

    // Ends with the match or when the steps are used up, whichever comes first.
    for (int left = commandLine.Integer("--steps", StepsOfAnHour); left > 0 && Grid::JDG->IsMatchPlaying(); --left) {
        game.Tick(FrameOfOneStep);
    }
    // Also ends a match that has run out of steps, before its record is read.
    Grid::JDG->InterruptAndEndMatch(/*isTimeLimitInterruption*/ false, /*isReplayEndMatchInterruption*/ false);

    const Record& record = *Grid::GMR->CurrentRecord();
    engine::Files::Write(path, engine::Zip::Compress(record.ToBytes()));
    std::cout << engine::Format("{0}: {1} steps, {2}\n", path, record.TotalFrameCount(), record.Score.ToString());
    return 0;
}

const Command recordCommand{
    "--record FILE", "records a tiebreak without a window (--seed N, --format Full|Animation, --steps N)", RecordMatch};

}  // namespace
