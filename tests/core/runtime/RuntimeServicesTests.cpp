/*
 * Covers small services that the rest of the game leans on: handing work to the main thread,
 * stopping routines, publishing events, looking up shared objects and loading text tables. What
 * the tests have in common is lifetime: work cancelled before its turn, callbacks removed while
 * they run, objects that end while still registered.
 */
#include <gtest/gtest.h>

#include <thread>

#include "core/runtime/AutoDisposeAction.h"
#include "core/runtime/AutobugAssertation.h"
#include "core/runtime/CoroutineRunner.h"
#include "core/runtime/EventAggregator.h"
#include "core/runtime/MainThreadDispatcher.h"
#include "core/runtime/ReferenceManager.h"
#include "core/session/Grid.h"
#include "core/session/StreamingTextAssetsStorage.h"
#include "engine/storage/Resources.h"
#include "support/GameRig.h"

namespace {

TEST(MainThreadDispatcher, RefusesWorkBeforeItIsInitialized) {
    // The plain engine rig leaves the dispatcher uninitialised, so a call is refused instead of
    // being queued.
    engine::TestRig rig;
    EXPECT_THROW(MainThreadDispatcher::BeginInvoke([] {}), engine::Exception);
}

TEST(MainThreadDispatcher, AWorkersCallRunsInTheNextFrameUnlessCancelled) {
    GameRig rig;
    std::stop_source cancellation;
    std::vector<engine::Task<int>> tasks;
    int runs = 0;
    // The worker is joined before the list is read, so tasks and runs need no lock.
    std::thread([&] {
        tasks.push_back(MainThreadDispatcher::RunAsync([&] { return ++runs; }));
        tasks.push_back(MainThreadDispatcher::RunAsync([&] { return ++runs; }, cancellation.get_token()));
    }).join();

    cancellation.request_stop();
    // The cancelled task ends without waiting for a frame, and its function is not run later
    // either.
    EXPECT_TRUE(tasks[1].IsCanceled());
    rig.Frames(1);
    EXPECT_EQ(tasks[0].Result(), 1);
    EXPECT_EQ(runs, 1);
}

engine::Routine CleanUpSomeDay(int* cleanUps) {
    // The action belongs to the coroutine's locals, so destroying the coroutine runs it long
    // before the 100 seconds are over.
    const AutoDisposeAction cleanUp([cleanUps] { ++*cleanUps; });
    co_await engine::Seconds{100};
}

TEST(CoroutineRunner, StoppingARoutineRunsItsCleanUpOnce) {
    GameRig rig;
    EXPECT_THROW(Utilities::CoroutineRunner::StopCoroutine({}), AssertationException);
    // The failed assertion has also sent a bug report, which must be collected.
    EXPECT_EQ(rig.TakeBugReports().size(), 1u);

    int cleanUps = 0;
    Utilities::CoroutineRunner::StopCoroutine(Utilities::CoroutineRunner::StartCoroutine(CleanUpSomeDay(&cleanUps)));
    EXPECT_EQ(cleanUps, 1);

    // Dispose runs the action, and the destructor of the temporary must not run it again: 2, not
    // 3.
    AutoDisposeAction([&] { ++cleanUps; }).Dispose();
    EXPECT_EQ(cleanUps, 2);
}

TEST(BoolEventAggregator, CallbacksMayComeAndGoDuringAPublish) {
    BoolEventAggregator hub;
    std::string calls;
    engine::Connection once, late;
    once = hub.Subscribe([&](bool) {
        calls += 'a';
        // The first publish gives "ab": the callback removes itself, b still gets its turn, and
        // the one added meanwhile is left out. The second gives "bc".
        hub.Del(once);
        late = hub.Subscribe([&](bool) { calls += 'c'; });
    });
    const engine::Connection always = hub.Subscribe([&](bool) { calls += 'b'; });

    hub.Publish(true);
    hub.Publish(false);
    EXPECT_EQ(calls, "abbc");
}

TEST(ReferenceManager, ForgetsAnObjectWhenItIsAskedForAfterItsEnd) {
    ReferenceManager manager;
    const auto kept = std::make_shared<int>();
    manager.Set("kept", kept);
    // The manager does not keep objects alive, so this one ends with the statement.
    manager.Set("gone", std::make_shared<int>());
    EXPECT_EQ(manager.ToString(), "\nkept True\ngone False");

    EXPECT_EQ(manager.Get("kept"), kept);
    // The dead entry is listed until it is asked for; this lookup removes it.
    EXPECT_FALSE(manager.Get("gone"));
    EXPECT_EQ(manager.ToString(), "\nkept True");
}

TEST(StreamingTextAssetsStorage, LoadsWithTheRegistryAndReportsAMissingTable) {
    GameRig rig;
    engine::Files::WriteText(engine::Files::SavesPath("/AnimXml/root_motion_speed.xml"), "speeds");
    engine::Resources::SetRoot(engine::Files::Root());
    const auto& storage = rig.Create("Tables").Add<StreamingTextAssetsStorage>();
    EXPECT_EQ(storage.RootMotion_SpeedTabe(), "");

    Grid::Init();
    // The root is changed after Init, so the text found below was loaded during it and kept.
    engine::Resources::SetRoot("");

    EXPECT_EQ(storage.RootMotion_SpeedTabe(), "speeds");
    EXPECT_EQ(storage.RootMotion_DistanceTable(), "");
    // The table without a file reads as empty and causes the single report.
    EXPECT_EQ(rig.TakeBugReports().size(), 1u);
}

}  // namespace
