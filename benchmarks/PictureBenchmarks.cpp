#include <benchmark/benchmark.h>
#include <epoxy/gl.h>

#include <ctime>

#include "app/CommandLine.h"
#include "app/DeveloperScenes.h"
#include "app/WindowedGame.h"
#include "engine/base/Statics.h"
#include "engine/render/device/Graphics.h"

namespace {

double ThreadMilliseconds() {
    timespec time{};
    clock_gettime(CLOCK_THREAD_CPUTIME_ID, &time);
    return static_cast<double>(time.tv_sec) * 1e3 + static_cast<double>(time.tv_nsec) / 1e6;
}

/// A whole frame of a rally at 1280 x 720, until the device has finished it. The CPU column counts every
/// thread, so those of a software rasteriser too; its vertex work is on the main thread, where more cores do not help.
void DrawMatchAtQuality(benchmark::State& state) {
    engine::ResetStatics();
    const CommandLine commandLine({"--seed", "5", "--quality", std::to_string(state.range(0))});
    WindowedGame game(commandLine, engine::Window::Mode::Offscreen);
    DeveloperScene::Named("match").Open(commandLine);

    game.Engine().SetDrawing(false);
    for (int untilTheRally = 0; untilTheRally < 300; ++untilTheRally) game.Engine().Tick(0.02);
    game.Engine().SetDrawing(true);

    const auto drawFrame = [&] {
        game.Engine().Tick(0.02);
        glFinish();
    };
    for (int warmUp = 0; warmUp < 5; ++warmUp) drawFrame();
    const double threadTimeBefore = ThreadMilliseconds();
    for (auto _ : state) drawFrame();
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

}  // namespace
