#include <benchmark/benchmark.h>
#include <epoxy/gl.h>

#include <algorithm>
#include <ctime>

#include "app/CommandLine.h"
#include "app/DeveloperScenes.h"
#include "app/WindowedGame.h"
#include "engine/base/Statics.h"
#include "engine/render/Quality.h"
#include "engine/render/device/Graphics.h"

namespace {

double ThreadMilliseconds() {
    timespec time{};
    clock_gettime(CLOCK_THREAD_CPUTIME_ID, &time);
    return static_cast<double>(time.tv_sec) * 1e3 + static_cast<double>(time.tv_nsec) / 1e6;
}

/// A rally at 1280 x 720.
class Rally {
public:
    explicit Rally(std::int64_t quality)
        : _commandLine({"--seed", "5", "--quality", std::to_string(quality)}),
          _game(_commandLine, engine::Window::Mode::Offscreen) {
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
    engine::ResetStatics();
    Rally rally(state.range(0));
    engine::Quality::Current().Force(static_cast<engine::QualityLevel>(state.range(1)));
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
    ->Iterations(50)
    ->Unit(benchmark::kMillisecond);

}  // namespace
