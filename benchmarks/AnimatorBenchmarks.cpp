#include <benchmark/benchmark.h>

#include "devtools/motion/StatePlayer.h"
#include "engine/animation/Animator.h"
#include "match/character/animation/AnimationUtils.h"
#include "support/TestRig.h"

namespace {

/// The dearest moment of a match, over and over: a sprint between two directions fades into a volley that is bent
/// towards a high ball, with all layers on. A step has 10 microseconds.
void AnimatedCharacterStep(benchmark::State& state) {
    constexpr int StepsOfASwing = 30;
    engine::TestRig rig;
    StatePlayer& player = StatePlayer::Create();

    while (state.KeepRunningBatch(StepsOfASwing)) {
        player.Play(MovementState::Sprint, {.Direction = 0.2f});
        player.Play(MovementState::StretchVolleyForehand, {.FadeSeconds = 1, .BallHeight = 1.6f});
        player.Animator().SetLayerWeight(AnimationUtils::LEFT_HAND_LAYER_ID, 1);
        player.Animator().SetLayerWeight(AnimationUtils::HEAD_LAYER_ID, 0.5f);
        for (int step = 0; step < StepsOfASwing; ++step) player.StepByHand();
    }
}
BENCHMARK(AnimatedCharacterStep);

/// What most steps of a match are.
void RunningCharacterStep(benchmark::State& state) {
    engine::TestRig rig;
    StatePlayer& player = StatePlayer::Create();
    player.Play(MovementState::CrossStep, {.Direction = 0.2f});

    for (auto _ : state) player.StepByHand();
}
BENCHMARK(RunningCharacterStep);

}  // namespace
