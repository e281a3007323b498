#include <gtest/gtest.h>

#include "backend/tasks/CompositeTask.h"
#include "backend/tasks/ManualTask.h"
#include "engine/formats/Json.h"
#include "support/TestRig.h"

namespace Networking {
namespace {

using Members = std::vector<NetworkTaskPtr<>>;

/// Does its work a frame after the start.
class DelayedWorkTask : public AbstractNetworkTask<int> {
public:
    explicit DelayedWorkTask(std::function<void()> work) : _work(std::move(work)) {}

private:
    void Start() override { Run(Work()); }
    engine::Routine Work() {
        co_await engine::NextFrame();
        Handler (&DelayedWorkTask::Finish)(7);
    }
    void Finish(int result) {
        _work();
        SetCompleted(result);
    }

    std::function<void()> _work;
};

TEST(NetworkTask, WhateverAHandlerThrowsTheTaskCompletes) {
    engine::TestRig rig;
    const struct {
        std::function<void()> work;
        ErrorCode code;
    } cases[] = {
        {[] {}, ErrorCode::NoError},
        {[] { throw std::logic_error("broken"); }, ErrorCode::UnknownError},
        {[] { engine::Json::Parse("{"); }, ErrorCode::InvalidResponseFormat},
        {[] { throw RequestException(ErrorCode::InvalidUrl, "no address"); }, ErrorCode::InvalidUrl},
    };
    for (const auto& c : cases) {
        const auto task = StartTask<DelayedWorkTask>(c.work);
        EXPECT_FALSE(task->IsCompleted());
        rig.Frames(1);
        EXPECT_TRUE(task->IsCompleted());
        EXPECT_EQ(task->ErrorCode(), c.code);
        EXPECT_EQ(task->Result(), c.code == ErrorCode::NoError ? 7 : 0);
    }
}

TEST(NetworkTask, ACompositeEndsWithTheFirstFailureInOrder) {
    engine::TestRig rig;
    EXPECT_TRUE(StartTask<Tasks::CompositeTask>(Members())->HasSucceeded());

    const auto slow = std::make_shared<ManualTask<>>();
    const auto all = StartTask<Tasks::CompositeTask>(
        Members{slow, FailedTask(ErrorCode::TimeOut, "late"), StartTask<NotImplementedTask<int>>(), CompletedTask(1)});
    rig.Frames(2);
    EXPECT_FALSE(all->IsCompleted());

    slow->SetCompleted();
    rig.Frames(1);
    EXPECT_TRUE(all->IsFaulted());
    EXPECT_EQ(all->ErrorCode(), ErrorCode::TimeOut);
    EXPECT_EQ(all->ErrorMessage(), "late");
}

TEST(NetworkTask, ACancelledCompositeStaysCancelled) {
    engine::TestRig rig;
    const auto member = std::make_shared<ManualTask<>>();
    const auto all = StartTask<Tasks::CompositeTask>(Members{member});
    EXPECT_TRUE(all->Cancel());

    member->SetStatus(ErrorCode::TimeOut);
    rig.Frames(1);
    EXPECT_TRUE(all->IsCanceled());
    EXPECT_FALSE(all->IsFaulted());
}

TEST(NetworkTask, FailuresOfTheParseClientBecomeErrorCodes) {
    using Kinds = engine::TaskFailure::Kinds;
    const auto server = [](int code) { return engine::TaskFailure{.Kind = Kinds::Server, .Code = code}; };
    const struct {
        engine::TaskFailure failure;
        ErrorCode code;
    } cases[] = {
        {server(209), ErrorCode::InvalidSessionToken},
        {server(124), ErrorCode::TimeOut},
        {server(0), ErrorCode::UnknownError},
        {server(2), ErrorCode::UnknownError},
        {server(110), ErrorCode::UnknownError},
        {{.Causes = {{}, {.Causes = {server(-1)}}}}, ErrorCode::ConnectionError},
        {{.Causes = {server(141), {.Kind = Kinds::TimeOut}}}, ErrorCode::TimeOut},
        {{.Message = "not the client's"}, ErrorCode::InternalServerError},
    };
    for (const auto& c : cases) EXPECT_EQ(GetErrorCode(c.failure), c.code);
}

}  // namespace
}  // namespace Networking
