/*
 * Measures small costs of the engine's machinery: raising an event, resuming fixed and frame
 * routines, and stepping a scene full of components. Listeners, routines and objects are made once
 * before each timed loop, so only the repeated work counts.
 */
#include <benchmark/benchmark.h>

#include "core/runtime/FixedCoroutine.h"
#include "support/TestRig.h"

using namespace engine;

namespace {

void RaiseEventWith8Listeners(benchmark::State& state) {
    Event<int&> event;
    Connections listeners;
    for (int i = 0; i < 8; ++i) listeners += event.Connect([](int& sum) { ++sum; });

    int sum = 0;
    for (auto _ : state) event.Raise(sum);
    benchmark::DoNotOptimize(sum);
}
BENCHMARK(RaiseEventWith8Listeners);

void ResumeFixedRoutine(benchmark::State& state) {
    FixedCoroutine routine([]() -> FixedRoutine {
        for (;;) co_await NextIteration{};
    }());
    for (auto _ : state) routine.Itterate(Clock::Step);
}
BENCHMARK(ResumeFixedRoutine);

// One tick counts as 1000 iterations, one for each routine started above the loop, so the reported
// time is that of a single routine together with its thousandth of the tick.
void ResumeFrameRoutine(benchmark::State& state) {
    constexpr int Routines = 1000;
    TestRig rig;
    for (int i = 0; i < Routines; ++i) {
        Runner::Start([]() -> Routine {
            for (;;) co_await NextFrame{};
        }());
    }
    while (state.KeepRunningBatch(Routines)) rig.Tick(0);
}
BENCHMARK(ResumeFrameRoutine);

void StepSceneWith300Components(benchmark::State& state) {
    struct Mover : Component {
        void OnStep() override { Transform().SetPosition(Transform().Position() + glm::vec3(0.01f)); }
    };
    TestRig rig;
    for (int i = 0; i < 300; ++i) rig.Create("mover").Add<Mover>();
    for (auto _ : state) rig.Tick(0.02);
}
BENCHMARK(StepSceneWith300Components);

}  // namespace
