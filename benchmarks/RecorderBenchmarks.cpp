#include <benchmark/benchmark.h>

#include <chrono>

#include "app/Exhibition.h"
#include "core/session/Grid.h"
#include "match/referee/Judge.h"
#include "recording/recorder/GameRecorder.h"
#include "support/TestRig.h"

namespace {

/// The recorder's own turn in the steps of real matches.
void RecordAStep(benchmark::State& state, RecordFormatMode format) {
    using Watch = std::chrono::steady_clock;

    engine::TestRig rig;
    Exhibition::Prepare();
    Grid::GMR->SetRecorderFormatMode(format);

    Watch::time_point start;
    auto& turn = engine::Engine::At(engine::Phase::Recorder);
    const engine::Connection before = turn.Connect([&] { start = Watch::now(); }, /*order*/ -1);
    const engine::Connection after = turn.Connect(
        [&] { state.SetIterationTime(std::chrono::duration<double>(Watch::now() - start).count()); }, /*order*/ 1);

    std::int32_t seed = 0;
    for (auto _ : state) {
        if (!Grid::JDG->IsMatchPlaying()) Exhibition::Start(Exhibition::Describe(++seed));
        rig.Steps(1);
    }
}
BENCHMARK_CAPTURE(RecordAStep, Animation, RecordFormatMode::Animation)->UseManualTime()->Iterations(100'000);
BENCHMARK_CAPTURE(RecordAStep, Full, RecordFormatMode::Full)->UseManualTime()->Iterations(100'000);

/// All that a recorded match of two agents costs for a second of the game. The starts of the matches do not count.
void SimulateASecond(benchmark::State& state, RecordFormatMode format) {
    constexpr int StepsOfASecond = 50;

    engine::TestRig rig;
    Exhibition::Prepare();
    Grid::GMR->SetRecorderFormatMode(format);

    std::int32_t seed = 0;
    for (auto _ : state) {
        if (!Grid::JDG->IsMatchPlaying()) {
            state.PauseTiming();
            Exhibition::Start(Exhibition::Describe(++seed), Exhibition::Agents);
            state.ResumeTiming();
        }
        // The clock stands after a match, so its last second may be shorter.
        for (int step = 0; step < StepsOfASecond && Grid::JDG->IsMatchPlaying(); ++step) rig.Steps(1);
    }
}
BENCHMARK_CAPTURE(SimulateASecond, Animation, RecordFormatMode::Animation)
    ->Iterations(5'000)
    ->Unit(benchmark::kMillisecond);
BENCHMARK_CAPTURE(SimulateASecond, Full, RecordFormatMode::Full)->Iterations(5'000)->Unit(benchmark::kMillisecond);

}  // namespace
