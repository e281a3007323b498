#include "app/HeadlessMatches.h"

#include <ctime>

#include "core/diagnostics/BackendLog.h"
#include "core/diagnostics/BugReporter.h"
#include "core/diagnostics/Diagnostics.h"
#include "core/session/Grid.h"
#include "devtools/replay/ReplayCheck.h"
#include "engine/base/Format.h"
#include "engine/scene/Clock.h"
#include "match/referee/Judge.h"
#include "recording/format/Record.h"
#include "recording/recorder/GameRecorder.h"

namespace {

/// Each frame costs some time, and no result depends on its length, so a frame has fifty steps.
constexpr double FrameSeconds = 1;

/// Two who win every serve may need hours for a tiebreak, but one that takes half a day can never end.
constexpr int LongestMatchInFrames = 12 * 3'600;

/// Hands every bug report to a function at once.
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

}  // namespace

HeadlessMatches::HeadlessMatches() {
    Grid::BugReporter = std::make_shared<ReportCatcher>([this](auto subject, auto description) {
        _summary.AddFault(subject, _seed);
        engine::Log::Info(
            engine::Format("Bug report in step {0}: {1}\n{2}", engine::Time().Steps(), subject, description));
    });
    // In the game, an error in the log is reported only the first time; here each one counts.
    BackendLog::IsSendAutoBugReportsOnExceptions = false;
    _logHook = engine::Log::AddHook([this](std::string_view text, std::string_view, engine::LogLevel level) {
        if (level >= engine::LogLevel::Error) _summary.AddFault(text, _seed);
    });
    StartDiagnostics();
    Exhibition::Prepare();
    engine::Time().SetMaxFrameStep(FrameSeconds);
}

HeadlessMatches::~HeadlessMatches() {
    Grid::BugReporter = std::make_shared<BugReporter>();
}

MatchReport HeadlessMatches::Play(std::shared_ptr<MatchInfo> match, const Exhibition::Briefing& briefing) {
    const std::clock_t start = std::clock();
    _seed = match->RngSeed;
    Exhibition::Start(std::move(match), briefing);

    const MatchWatcher watcher;
    for (int frame = 0; frame < LongestMatchInFrames && !watcher.HasMatchEnded(); ++frame) _engine.Tick(FrameSeconds);
    if (!watcher.HasMatchEnded()) {
        _summary.AddFault("The match did not end", _seed);
        Grid::JDG->InterruptAndEndMatch(/*isTimeLimitInterruption*/ true, /*isReplayEndMatchInterruption*/ false);
    }
    _summary.Add(watcher.Report());
    _cpuSeconds += static_cast<double>(std::clock() - start) / CLOCKS_PER_SEC;
    return watcher.Report();
}

bool HeadlessMatches::Replay() {
    ReplayCheck replay(Grid::GMR->CurrentRecord()->ToBytes());
    while (!replay.HasEnded()) _engine.Tick(FrameSeconds);

    if (replay.Difference()) {
        _summary.AddFault("The replay differs from the match", _seed);
        engine::Log::Info(*replay.Difference());
    }
    return !replay.Difference();
}

std::string HeadlessMatches::DescribeCost() const {
    return engine::Format("CPU seconds    {0:0.000} ({1:0.00} ms for a simulated second)\n", _cpuSeconds,
                          1000 * _cpuSeconds / _summary.SimulatedSeconds());
}
