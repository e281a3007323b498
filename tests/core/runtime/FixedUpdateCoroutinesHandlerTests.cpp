/*
 * Pins down in which physics step the handler runs its action slots and resumes its coroutines.
 * Slots are functions that are run once and emptied, in a fixed order within a step and ahead of
 * the coroutines. A coroutine runs up to its first co_await as soon as it is started, and is then
 * resumed when its wait, counted in steps, is over. The tests write down step numbers and compare
 * them exactly, because a shift by one step changes the timing of everything built on it.
 */
#include <gtest/gtest.h>

#include "core/runtime/FixedUpdateCoroutinesHandler.h"
#include "support/AllocationCounter.h"
#include "support/TestRig.h"

using engine::FixedRoutine;
using engine::Time;

namespace {

using Steps = std::vector<std::int64_t>;

class FixedRoutines : public testing::Test {
protected:
    // Room for 100 entries keeps push_back from allocating while allocations are counted; that
    // test records about 52.
    FixedRoutines() { ran.reserve(100); }

    // Records the current step and waits, without end. A wait is used up by counting, so each
    // round awaits a fresh copy.
    template <class Wait> FixedRoutine Loop(Wait wait) {
        for (;;) {
            ran.push_back(Time().Steps());
            Wait fresh = wait;
            co_await fresh;
        }
    }

    // Declared before the rig and so destroyed after it: coroutines still held by the handler
    // point to this list.
    Steps ran;
    engine::TestRig rig;
    FixedUpdateCoroutinesHandler& handler = rig.Create("handler").Add<FixedUpdateCoroutinesHandler>();
};

}  // namespace

TEST_F(FixedRoutines, ALoopRunsInTheSameStepsFromWhereverInAStepItWasStarted) {
    using Action = std::function<void()>;
    struct Stepper : engine::Component {
        void OnStep() override { FixedUpdateCoroutinesHandler::InvokeActionAndSetToNull(Once); }
        Action Once;
    };
    // The action is a parameter, so it is copied into the coroutine and outlives the call that
    // started it.
    const auto atEndOfStep = [](Action action) -> engine::StepRoutine {
        co_await engine::NextStep{};
        action();
    };
    // Three places in a step: in a slot, in a component's OnStep, and in an engine routine resumed
    // by the step.
    const std::function<void(Action)> places[] = {
        [&](Action start) { handler.ServeTossAction = start; },
        [&](Action start) { rig.Create("stepper").Add<Stepper>().Once = start; },
        [&](Action start) { engine::Runner::Start(atEndOfStep(start)); }};

    for (const auto& runInNextStep : places) {
        const std::int64_t first = Time().Steps() + 1;
        std::shared_ptr<FixedCoroutine> routine;
        runInNextStep([&] { routine = handler.StartFixedCoroutine(Loop(FixedWaitForFrames(1))); });
        rig.Steps(8);
        handler.StopFixedCoroutine(routine);

        // Renumbers the steps so that the first one of this round is 1.
        for (std::int64_t& step : ran) step -= first - 1;
        // The first wait of one frame ends in the next step, 1 to 2, since the starting step
        // already counts. Later ones take two steps each: 2, 4, 6, 8.
        EXPECT_EQ(std::exchange(ran, {}), (Steps{1, 2, 4, 6, 8}));
    }
}

TEST_F(FixedRoutines, ALoopOnSecondsStartedFromASlot) {
    handler.ServeTossAction = [&] { handler.StartFixedCoroutine(Loop(FixedWaitForSeconds(0.1f))); };
    rig.Steps(20);
    // Here too the first wait is one step shorter: 5 steps from 1 to 6, then 6 each.
    EXPECT_EQ(ran, (Steps{1, 6, 12, 18}));
}

TEST_F(FixedRoutines, OneStartedBetweenStepsCountsFromTheLastStep) {
    // The list comes in as a parameter, which lives in the coroutine; a capture would live in the
    // lambda object instead.
    const auto body = [](Steps* ran) -> FixedRoutine {
        co_await FixedWaitForSeconds(0.3f);
        ran->push_back(Time().Steps());
        co_await FixedWaitForSeconds(0.2f);
        ran->push_back(Time().Steps());
        co_await engine::NextIteration{};
        ran->push_back(Time().Steps());
        co_await FixedWaitForFrames(3);
        ran->push_back(Time().Steps());
    };
    rig.Steps(100);
    const auto routine = handler.StartFixedCoroutine(body(&ran));
    rig.Steps(40);
    // From step 100 on: 0.3 s end at 116, 0.2 s take 12 steps to 128, NextIteration takes one to
    // 129, and three frames take four to 133.
    EXPECT_EQ(ran, (Steps{116, 128, 129, 133}));
    EXPECT_TRUE(routine->IsFinishExecution());
}

TEST(FixedWaitForSeconds, CountsBySubtractingFloats) {
    // With steps of 0.02 s, 0.25 s is 12.5 steps and needs 13 updates. 0.2 s needs 11 instead of
    // 10, because the repeated subtraction leaves a tiny rest. Exact division would give other
    // numbers.
    const std::pair<float, int> cases[] = {{0.1f, 5}, {0.2f, 11},  {0.25f, 13}, {0.5f, 25}, {0.6f, 31},
                                           {1, 51},   {3.3f, 166}, {6, 301},    {10, 500}};
    for (const auto& [seconds, expected] : cases) {
        int updates = 1;
        for (FixedWaitForSeconds wait(seconds); !wait.Update(engine::Clock::Step);) ++updates;
        EXPECT_EQ(updates, expected) << seconds;
    }
}

TEST_F(FixedRoutines, ASlotFillsLaterSlotsForThisStepAndEarlierOnesForTheNext) {
    std::int64_t second = 0, fifth = 0;
    // This slot fills one that was already passed in this step and one still to come. The later
    // one runs in step 1, the earlier one has to wait for step 2.
    handler.InteruptTransitionActionToExecute = [&] {
        handler.CourtTouchEventToExecute = [&] { second = Time().Steps(); };
        handler.ActivatePowerShotActionToExecute = [&] { fifth = Time().Steps(); };
    };
    rig.Steps(3);
    EXPECT_EQ(fifth, 1);
    EXPECT_EQ(second, 2);
}

TEST_F(FixedRoutines, WhileTheClockStandsSlotsWaitButATouchActsAtOnce) {
    int tosses = 0, touches = 0;
    auto pause = Time().Pause("lesson");
    handler.ServeTossAction = [&] { ++tosses; };
    // With the clock stopped no step would come to empty the slot, so RunInStep calls the action
    // at once.
    handler.RunInStep(handler.CourtTouchEventToExecute, [&] { ++touches; });
    EXPECT_EQ(touches, 1);
    rig.Frames(5);
    EXPECT_EQ(tosses, 0);

    pause.Release();
    // With the clock running the same call only fills the slot, and the count stays at 1 until the
    // next step.
    handler.RunInStep(handler.CourtTouchEventToExecute, [&] { ++touches; });
    EXPECT_EQ(touches, 1);
    rig.Steps(1);
    EXPECT_EQ(tosses, 1);
    EXPECT_EQ(touches, 2);
}

TEST_F(FixedRoutines, AFailureStopsNobodyElseAndDoesNotComeBack) {
    int attempts = 0;
    // One attempt in three steps shows that a slot is emptied even when its action throws.
    handler.ServeToExecute = [&] {
        ++attempts;
        throw engine::Exception("slot");
    };
    const auto failing = handler.StartFixedCoroutine([]() -> FixedRoutine {
        co_await FixedWaitForFrames(1);
        throw engine::Exception("body");
    }());
    handler.StartFixedCoroutine(Loop(FixedWaitForFrames(1)));

    rig.Steps(3);
    EXPECT_EQ(attempts, 1);
    EXPECT_TRUE(failing->IsFinishExecution());
    EXPECT_EQ(ran, (Steps{0, 1, 3}));
}

TEST_F(FixedRoutines, OneStoppedBeforeItsTurnDoesNotRunAndReleasesWhatItHolds) {
    const auto body = [](Steps* ran) -> FixedRoutine {
        auto slow = Time().Slow("held");
        co_await FixedWaitForFrames(1);
        ran->push_back(Time().Steps());
    };
    const auto routine = handler.StartFixedCoroutine(body(&ran));
    // The routine would be due in step 1, but this slot comes first in that step. Stopping
    // destroys the coroutine with its locals, which also lifts the slow motion it held.
    handler.ServeToExecute = [&] { handler.StopFixedCoroutine(routine); };
    rig.Steps(1);
    EXPECT_EQ(ran, Steps{});
    EXPECT_TRUE(Time().Reasons().empty());
}

TEST_F(FixedRoutines, ThePassAllocatesNothing) {
    handler.StartFixedCoroutine(Loop(FixedWaitForFrames(1)));
    // Two steps of running in, so that first-time allocations are over before the counter starts.
    rig.Steps(2);
    const AllocationCounter allocations;
    rig.Steps(100);
    EXPECT_EQ(allocations.Count(), 0);
}
