#include <gtest/gtest.h>

#include <thread>

#include "engine/scene/Probe.h"
#include "engine/tasks/MainQueue.h"
#include "support/TestRig.h"

using namespace engine;

namespace {

template <class Wait> Routine Await(Wait wait) {
    co_await wait;
}

/// Holds the clock until it ends, however it ends.
Routine HoldForEver() {
    const Clock::Hold hold = Time().Pause("routine");
    for (;;) co_await NextFrame{};
}

Routine Fail() {
    co_await NextFrame{};
    throw Exception("child");
}

int FramesUntilEnd(TestRig& rig, const Handle& handle) {
    int frames = 0;
    for (; handle.IsRunning() && frames < 1000; ++frames) rig.Frames(1);
    return frames;
}

}  // namespace

TEST(Routine, EachWaitTakesItsFrames) {
    TestRig rig;
    const auto frames = [&](auto wait) { return FramesUntilEnd(rig, Runner::Start(Await(wait))); };
    EXPECT_EQ(frames(NextFrame{}), 1);
    EXPECT_EQ(frames(NextStep{}), 1);
    EXPECT_EQ(frames(Seconds{0}), 1);
    EXPECT_EQ(frames(Seconds{0.1f}), 5);
    EXPECT_EQ(frames(RealSeconds{0}), 0);
    EXPECT_EQ(frames(Until([] { return true; })), 0);
    EXPECT_EQ(frames(Until([end = Time().Frames() + 3] { return Time().Frames() == end; })), 3);
    EXPECT_EQ(frames(Handle()), 0);
    EXPECT_EQ(frames(std::shared_ptr<SceneLoad>()), 0);
}

TEST(Routine, APauseStretchesGameTimeButNotRealTime) {
    TestRig rig;
    Clock::Hold pause = Time().Pause("test");
    const Handle game = Runner::Start(Await(Seconds{0.5}));
    EXPECT_EQ(FramesUntilEnd(rig, Runner::Start(Await(RealSeconds{0.5}))), 25);

    rig.Frames(125);
    pause.Release();
    EXPECT_EQ(FramesUntilEnd(rig, game), 25);
}

TEST(Routine, AWaitBegunInsideAFrameOrStepDoesNotEndInIt) {
    TestRig rig;
    const auto twice = []() -> Routine {
        co_await EndOfFrame{};
        co_await EndOfFrame{};
    };
    Handle frame, step, drawn;
    {
        const auto starter = Engine::At(Phase::Actions).Connect([&] {
            frame = Runner::Start(Await(NextFrame{}));
            step = Runner::Start(Await(NextStep{}));
            drawn = Runner::Start(twice());
        });
        rig.Frames(1);
    }
    EXPECT_TRUE(frame.IsRunning() && step.IsRunning() && drawn.IsRunning());
    rig.Frames(1);
    EXPECT_FALSE(frame.IsRunning() || step.IsRunning() || drawn.IsRunning());
}

TEST(Routine, AnEventWaitListensFromItsConstruction) {
    TestRig rig;
    const auto wait = []() -> Routine {
        Event<int> event;
        EventWait raised(event);
        event.Raise(1);
        co_await raised;
    };
    EXPECT_FALSE(Runner::Start(wait()).IsRunning());
}

TEST(Routine, AChildCostsNoFrameAndItsFailureReachesTheParent) {
    TestRig rig;
    bool caught = false;
    const auto parent = [](bool* caught) -> Routine {
        co_await Await(NextFrame{});
        try {
            co_await Fail();
        } catch (const Exception&) {
            *caught = true;
        }
    };
    EXPECT_EQ(FramesUntilEnd(rig, Runner::Start(parent(&caught))), 2);
    EXPECT_TRUE(caught);
}

TEST(Routine, WhileDropsItsChildWhenTheConditionFails) {
    TestRig rig;
    bool isOpen = true;
    const auto parent = [](const bool* isOpen) -> Routine {
        co_await While([&] { return *isOpen; }, Await(NextFrame{}));
        co_await While([&] { return *isOpen; }, HoldForEver());
        co_await NextFrame{};
    };
    const Handle handle = Runner::Start(parent(&isOpen));
    rig.Frames(3);
    EXPECT_EQ(Time().Scale(), 0);

    isOpen = false;
    rig.Frames(1);
    EXPECT_EQ(Time().Scale(), 1);
    EXPECT_EQ(FramesUntilEnd(rig, handle), 1);
}

TEST(Routine, WhoWaitsForARoutineGoesOnWhenThatFailsOrIsStopped) {
    TestRig rig;
    EXPECT_EQ(FramesUntilEnd(rig, Runner::Start(Await(Runner::Start(Fail())))), 1);

    const Handle endless = Runner::Start(HoldForEver());
    const Handle waiter = Runner::Start(Await(endless));
    endless.Stop();
    EXPECT_EQ(Time().Scale(), 1);
    EXPECT_EQ(FramesUntilEnd(rig, waiter), 1);
}

TEST(Routine, EndsWithItsObjectButNotWithItsComponentsFlag) {
    Trace trace;
    TestRig rig;
    Probe& owner = Probe::On(rig.Create("owner"), trace);
    const Handle handle = owner.Start(HoldForEver());

    owner.SetEnabled(false);
    EXPECT_TRUE(handle.IsRunning());
    owner.Object().SetActive(false);
    EXPECT_FALSE(handle.IsRunning());
    EXPECT_FALSE(owner.Start(HoldForEver()).IsRunning());
    EXPECT_EQ(Time().Scale(), 1);
}

TEST(Routine, OneThatStopsItselfRunsOnToItsNextWait) {
    Trace trace;
    TestRig rig;
    const auto lesson = [](Probe* owner) -> Routine {
        const Clock::Hold hold = Time().Pause("lesson");
        co_await NextFrame{};
        owner->Object().SetActive(false);
        owner->Hear();
        co_await RealSeconds{0};
        owner->Hear();
    };
    Probe& owner = Probe::On(rig.Create("owner"), trace);
    owner.Start(lesson(&owner));

    rig.Frames(3);
    EXPECT_EQ(Take(trace, "Hear").size(), 1u);
    EXPECT_EQ(Time().Scale(), 1);
}

TEST(Routine, TimersSurviveDeactivationAndEndWithTheComponent) {
    Trace trace;
    TestRig rig;
    Probe& owner = Probe::On(rig.Create("owner"), trace);
    int once = 0, again = 0;
    owner.After(0.5, [&] { ++once; });
    owner.Every(0.1, 0.25, [&] { ++again; });
    owner.Object().SetActive(false);

    rig.Frames(55);
    Destroy(owner);
    rig.Frames(55);
    EXPECT_EQ(once, 1);
    EXPECT_EQ(again, 5);
}

TEST(Routine, ATimerThatFellBehindDoesNotCatchUpInAPause) {
    Trace trace;
    TestRig rig;
    int calls = 0;
    Probe::On(rig.Create("owner"), trace).Every(0, 0.01, [&] { ++calls; });
    rig.Frames(10, 0.3);
    EXPECT_EQ(std::exchange(calls, 0), 10);

    const Clock::Hold pause = Time().Pause("test");
    rig.Frames(100);
    EXPECT_LE(calls, 1);
}

TEST(MainQueue, AFailureEndsTheDrainAndWorkersAreNeverLockedOut) {
    TestRig rig;
    std::string order;
    std::thread([&] {
        MainQueue::BeginInvoke([&] { order += 'A'; });
        MainQueue::BeginInvoke([&] {
            order += 'B';
            throw Exception("B");
        });
        MainQueue::BeginInvoke([&] {
            MainQueue::BeginInvoke([&] { order += 'D'; });
            std::thread([&] { MainQueue::BeginInvoke([&] { order += 'E'; }); }).join();
            order += 'C';
        });
    }).join();

    for (const char* expected : {"AB", "ABDC", "ABDCE"}) {
        rig.Frames(1);
        EXPECT_EQ(order, expected);
    }
}

TEST(MainQueue, AHoldThatEndsOnAWorkerIsReleasedInTheNextFrame) {
    TestRig rig;
    std::thread([hold = Time().Pause("upload")]() mutable { hold.Release(); }).join();
    EXPECT_EQ(Time().Scale(), 0);
    rig.Frames(1);
    EXPECT_EQ(Time().Scale(), 1);
}
