#include <ctime>
#include <iostream>

#include "app/CommandLine.h"
#include "app/Commands.h"
#include "app/DeveloperScenes.h"
#include "app/Exhibition.h"
#include "app/WindowedGame.h"
#include "core/diagnostics/BackendLog.h"
#include "core/diagnostics/BugReporter.h"
#include "core/diagnostics/Diagnostics.h"
#include "core/session/Grid.h"
#include "devtools/match/MatchSummary.h"
#include "devtools/match/VariedPlayers.h"
#include "devtools/replay/ReplayCheck.h"
#include "engine/base/Format.h"
#include "engine/platform/App.h"
#include "engine/scene/Clock.h"
#include "match/referee/Judge.h"
#include "recording/format/Record.h"
#include "recording/recorder/GameRecorder.h"

using engine::Format;

namespace {

/// A tiebreak that lasts an hour is stuck.
constexpr std::int64_t LongestMatchInSteps = 180'000;

/// Hands every report to a function, at once.
class ReportCatcher final : public BugReporter {
public:
    using Receiver = std::function<void(std::string_view subject, std::string_view description)>;

    explicit ReportCatcher(Receiver receive) : _receive(std::move(receive)) {}

    using BugReporter::SendAutoReport;
    using BugReporter::SendReport;
    void SendAutoReport(std::string_view subject, std::string_view description, float /*delay*/) override {
        SendAutoReport(subject, description);
    }
    void SendReport(std::string_view subject, std::string_view description, BugCategory) override {
        if (subject.starts_with(GetAutoBugPrefix())) subject.remove_prefix(GetAutoBugPrefix().size() + 1);
        _receive(subject, description);
    }

private:
    Receiver _receive;
};

/// Plays exhibition matches as fast as the machine can, and notes whatever goes wrong in them.
class HeadlessMatches {
public:
    HeadlessMatches() {
        Grid::BugReporter = std::make_shared<ReportCatcher>([this](auto subject, auto description) {
            _summary.AddFault(subject, _seed);
            engine::Log::Info(Format("Bug report in step {0}: {1}\n{2}", engine::Time().Steps(), subject, description));
        });
        // The game reports an error of the log only the first time; here each one counts.
        BackendLog::IsSendAutoBugReportsOnExceptions = false;
        _logHook = engine::Log::AddHook([this](std::string_view text, std::string_view, engine::LogLevel level) {
            if (level >= engine::LogLevel::Error) _summary.AddFault(text, _seed);
        });
        StartDiagnostics();
        Exhibition::Prepare();
    }
    ~HeadlessMatches() { Grid::BugReporter = std::make_shared<BugReporter>(); }

    MatchReport Play(std::int32_t seed, bool isVaried = false) {
        const std::clock_t start = std::clock();
        _seed = seed;
        const auto description = Exhibition::Describe(seed);
        std::optional<VariedPlayers> variedPlayers;
        if (isVaried) variedPlayers.emplace(*description);
        Exhibition::Start(description);

        const MatchWatcher watcher;
        for (std::int64_t frame = 0; frame < LongestMatchInSteps && !watcher.HasMatchEnded(); ++frame) {
            _engine.Tick(FrameOfOneStep);
        }
        if (!watcher.HasMatchEnded()) {
            _summary.AddFault("The match did not end", seed);
            Grid::JDG->InterruptAndEndMatch(/*isTimeLimitInterruption*/ true, /*isReplayEndMatchInterruption*/ false);
        }
        _summary.Add(watcher.Report());
        _cpuSeconds += static_cast<double>(std::clock() - start) / CLOCKS_PER_SEC;
        return watcher.Report();
    }

    /// Writes the match that was played last, reads it and simulates it again; true when nothing differs.
    bool Replay() {
        ReplayCheck replay(Grid::GMR->CurrentRecord()->ToBytes());
        while (!replay.HasEnded()) _engine.Tick(FrameOfOneStep);

        if (replay.Difference()) {
            _summary.AddFault("The replay differs from the match", _seed);
            engine::Log::Info(*replay.Difference());
        }
        return !replay.Difference();
    }

    const MatchSummary& Summary() const { return _summary; }

    std::string DescribeCost() const {
        return Format("CPU seconds    {0:0.000} ({1:0.00} ms for a simulated second)\n", _cpuSeconds,
                      1000 * _cpuSeconds / _summary.SimulatedSeconds());
    }

    int ExitCode() const { return _summary.HasFaults() ? 1 : 0; }

private:
    static constexpr double FrameOfOneStep = 0.02;

    engine::Engine _engine;
    MatchSummary _summary;
    std::int32_t _seed = 0;
    double _cpuSeconds = 0;
    engine::Connection _logHook;
};

int PlayMatch(const CommandLine& commandLine) {
    if (!commandLine.Has("--headless")) {
        WindowedGame game(commandLine, engine::Window::Mode::Visible);
        DeveloperScene::Named("match").Open(commandLine);
        game.Run();
        return 0;
    }

    HeadlessMatches matches;
    std::cout << matches.Play(commandLine.Integer("--match", 1)).ToString();
    std::cout << matches.DescribeCost() << matches.Summary().DescribeFaults();
    return matches.ExitCode();
}

int PlayMatches(const CommandLine& commandLine) {
    const int count = commandLine.Integer("--matches", 1);
    const int firstSeed = commandLine.Integer("--seed", 1);
    if (count < 1) throw UsageError("--matches takes a number from 1 on.");

    HeadlessMatches matches;
    const bool isReplayed = commandLine.Has("--replay");
    if (isReplayed) Grid::GMR->SetRecorderFormatMode(RecordFormatMode::Full);

    int differing = 0;
    const int warmUp = (count + 9) / 10;
    std::size_t warmHeap = 0;
    for (int played = 0; played < count;) {
        matches.Play(static_cast<std::int32_t>(std::int64_t{firstSeed} + played), commandLine.Has("--varied"));
        if (isReplayed && !matches.Replay()) ++differing;
        if (++played == warmUp) warmHeap = engine::App::HeapBytesInUse();
    }

    std::cout << matches.Summary().DescribePlay() << '\n' << matches.DescribeCost();
    std::cout << Format("Heap           {0} KB after match {1}, {2} KB after match {3}\n", warmHeap / 1024, warmUp,
                        engine::App::HeapBytesInUse() / 1024, count);
    if (isReplayed) std::cout << Format("Replays        {0} of {1} differ from their match\n", differing, count);
    std::cout << matches.Summary().DescribeFaults();
    return matches.ExitCode();
}

const Command match{"--match SEED", "two computer players play that tiebreak (--headless: without a window)",
                    PlayMatch};
const Command matches{
    "--matches N",
    "plays N tiebreaks without a window and sums them up (--seed FIRST; --varied: random skills and shots; "
    "--replay: each once more from its recording)",
    PlayMatches};

}  // namespace
