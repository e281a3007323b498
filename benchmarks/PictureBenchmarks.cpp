#include <benchmark/benchmark.h>
#include <epoxy/gl.h>

#include <algorithm>
#include <chrono>
#include <cstdlib>
#include <ctime>
#include <filesystem>

#include "app/CommandLine.h"
#include "app/DeveloperScenes.h"
#include "app/WindowedGame.h"
#include "core/session/Grid.h"
#include "core/session/SessionController.h"
#include "core/session/StartScene.h"
#include "engine/base/Statics.h"
#include "engine/render/Quality.h"
#include "engine/render/device/Graphics.h"
#include "engine/storage/Files.h"
#include "presentation/quality/GraphicsController.h"
#include "ui/framework/blocking/FullScreenBlocker.h"

namespace {

double ThreadMilliseconds() {
    timespec time{};
    clock_gettime(CLOCK_THREAD_CPUTIME_ID, &time);
    return static_cast<double>(time.tv_sec) * 1e3 + static_cast<double>(time.tv_nsec) / 1e6;
}

/// Empty, and gone afterwards: a chosen quality is stored.
struct DataFolder {
    DataFolder() {
        if (!mkdtemp(Path.data())) throw engine::Exception("The benchmark gets no data folder.");
        engine::Files::SetRoot(Path);
    }
    ~DataFolder() {
        engine::Files::SetRoot("");
        std::error_code ignored;
        std::filesystem::remove_all(Path, ignored);
    }

    std::string Path = std::filesystem::temp_directory_path() / "chalkline-benchmark-XXXXXX";
};

/// Until a player who has played before stands on the main screen. The end of the program does not count.
void StartToTheMainScreen(benchmark::State& state) {
    using Watch = std::chrono::steady_clock;

    const DataFolder dataFolder;
    const CommandLine commandLine({"--quality", "0"});
    const auto secondsOfAStart = [&] {
        engine::ResetStatics();
        const Watch::time_point start = Watch::now();
        WindowedGame game(commandLine, engine::Window::Mode::Offscreen);
        StartSession();
        const auto isThere = [] {
            return Grid::SEC && Grid::SEC->IsGameLoaded() && !UI::FullScreenBlocker::IsActive();
        };
        const auto secondsSince = [](Watch::time_point then) {
            return std::chrono::duration<double>(Watch::now() - then).count();
        };
        for (auto last = start; !isThere();) game.Engine().Tick(secondsSince(std::exchange(last, Watch::now())));
        glFinish();
        return secondsSince(start);
    };
    secondsOfAStart();  // makes the career
    for (auto _ : state) state.SetIterationTime(secondsOfAStart());
}
BENCHMARK(StartToTheMainScreen)->Iterations(3)->UseManualTime()->Unit(benchmark::kMillisecond);

/// A rally at 1280 x 720, with the edges as a player first sees them: smoothed by multisampling only where a graphics
/// card draws.
class Rally {
public:
    explicit Rally(std::int64_t quality)
        : _commandLine({"--seed", "5", "--quality", std::to_string(quality)}),
          _game(_commandLine, engine::Window::Mode::Offscreen) {
        if (engine::Graphics::Current().IsSoftware()) engine::Quality::Current().SetMultisampling(0);
        DeveloperScene::Named("match").Open(_commandLine);
        for (int whileItLoads = 0; whileItLoads < 10; ++whileItLoads) DrawFrame();
        _game.Engine().SetDrawing(false);
        for (int untilTheRally = 0; untilTheRally < 300; ++untilTheRally) _game.Engine().Tick(0.02);
        _game.Engine().SetDrawing(true);
        for (int warmUp = 0; warmUp < 5; ++warmUp) DrawFrame();
    }

    /// Until the device has finished it.
    void DrawFrame() {
        _game.Engine().Tick(0.02);
        glFinish();
    }

private:
    DataFolder _dataFolder;
    CommandLine _commandLine;
    WindowedGame _game;
};

/// The CPU column counts every thread, so those of a software rasteriser too; its vertex work is on the main thread,
/// where more cores do not help.
void DrawMatchAtQuality(benchmark::State& state) {
    engine::ResetStatics();
    Rally rally(state.range(0));
    const double threadTimeBefore = ThreadMilliseconds();
    for (auto _ : state) rally.DrawFrame();
    state.counters["mainThreadMs"] = {ThreadMilliseconds() - threadTimeBefore, benchmark::Counter::kAvgIterations};

    const engine::DrawCounts counts = engine::Graphics::Current().Counts;
    state.counters["frames"] = {static_cast<double>(state.iterations()), benchmark::Counter::kIsRate};
    state.counters["draws"] = counts.DrawCalls;
    state.counters["triangles"] = static_cast<double>(counts.Triangles);
}
BENCHMARK(DrawMatchAtQuality)
    ->Arg(0)
    ->Arg(2)
    ->Arg(3)
    ->Iterations(100)
    ->MeasureProcessCPUTime()
    ->UseRealTime()
    ->Unit(benchmark::kMillisecond);

/// What the longest frame takes of the main thread after the quality has changed between two points.
void ChangeTheQualityInAMatch(benchmark::State& state) {
    using Level = GraphicsController::QualityLevel;

    engine::ResetStatics();
    Rally rally(0);
    const auto change = [&](std::int64_t level) {
        GraphicsController::SetQualityLevel(static_cast<Level>(level), /*isPlayersChoice*/ false);
    };
    change(state.range(0));
    for (int untilItShows = 0; untilItShows < 150; ++untilItShows) rally.DrawFrame();
    change(state.range(1));
    double longest = 0;
    for (auto _ : state) {
        const double before = ThreadMilliseconds();
        rally.DrawFrame();
        longest = std::max(longest, ThreadMilliseconds() - before);
    }
    state.counters["longestMs"] = longest;
}
BENCHMARK(ChangeTheQualityInAMatch)
    ->Args({0, 2})
    ->Args({2, 3})
    ->Args({3, 2})
    ->Iterations(150)
    ->Unit(benchmark::kMillisecond);

}  // namespace
