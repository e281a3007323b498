#include <gtest/gtest.h>

#include <thread>

#include "engine/tasks/Task.h"
#include "support/TestRig.h"

namespace engine {
namespace {

TEST(Task, TheFirstCompletionCountsAndContinuationsRunOnce) {
    const TaskSource<int> source;
    const Task<int> task = source.GetTask();
    int calls = 0;
    const Task<int> doubled = task.Then([&](const Task<int>& done) { return ++calls, 2 * done.Result(); });
    EXPECT_THROW(task.Result(), TaskException);

    EXPECT_TRUE(source.SetResult(21));
    EXPECT_FALSE(source.SetCanceled());
    EXPECT_FALSE(source.SetResult(1));

    EXPECT_EQ(doubled.Result(), 42);
    EXPECT_EQ(calls, 1);
}

TEST(Task, AFailingContinuationIsLoggedAndTheNextOneRuns) {
    TestRig rig;
    const TaskSource<> source;
    const Task<> failing = source.GetTask().Then([](const Task<>&) { throw Exception("broken"); });
    const Task<> next = source.GetTask().Then([](const Task<>&) {});
    source.SetResult();

    EXPECT_EQ(failing.Failure().Message, "broken");
    EXPECT_TRUE(next.HasSucceeded());
    EXPECT_EQ(rig.CountLogged("broken"), 1);
}

TEST(Task, AWorkersFailureComesToTheMainThreadAsAValue) {
    TestRig rig;
    std::optional<TaskFailure> seen;
    RunOnWorker([] {
        throw TaskException({.Kind = TaskFailure::Kinds::Server, .Code = MainQueue::IsMainThread() ? 0 : 141});
    }).ThenOnMain([&](const Task<>& task) {
        if (MainQueue::IsMainThread()) seen = task.Failure();
    });

    ASSERT_TRUE(rig.Until([&] { return seen.has_value(); }));
    EXPECT_EQ(seen->Kind, TaskFailure::Kinds::Server);
    EXPECT_EQ(seen->Code, 141);
}

TEST(Task, ManyJobsAllRun) {
    std::atomic<int> count = 0;
    for (int i = 0; i < 1000; ++i) Workers::Post([&] { Workers::Post([&] { ++count; }); });
    Workers::WaitUntilIdle();
    EXPECT_EQ(count, 1000);
}

TEST(Task, NoJobOutlastsTheEngine) {
    static std::atomic<bool> hasEnded = false;
    {
        const Engine engine;
        Workers::Post([] {
            std::this_thread::sleep_for(std::chrono::milliseconds(100));
            hasEnded = true;
        });
    }
    EXPECT_TRUE(hasEnded);
}

TEST(TimeoutAfter, NeedsNoTimerForAnEndedTaskForNoLimitAndForZero) {
    const Task<int> ended = Task<int>::FromResult(1);
    const Task<int> running = TaskSource<int>().GetTask();

    EXPECT_EQ(TimeoutAfter(ended, 0), ended);
    EXPECT_EQ(TimeoutAfter(running, NoTimeout), running);
    EXPECT_TRUE(TimeoutAfter(running, 0).IsFaulted());
}

TEST(TimeoutAfter, TheEarlierOfTaskAndTimerDecides) {
    TestRig rig;
    const TaskSource<int> source;
    const Task<int> patient = TimeoutAfter(source.GetTask(), 3'600'000);
    const Task<int> hasty = TimeoutAfter(source.GetTask(), 5);

    ASSERT_TRUE(rig.Until([&] { return hasty.IsCompleted(); }));
    EXPECT_FALSE(patient.IsCompleted());
    source.SetResult(7);

    EXPECT_EQ(hasty.Failure().Kind, TaskFailure::Kinds::TimeOut);
    EXPECT_EQ(patient.Result(), 7);
}

}  // namespace
}  // namespace engine
