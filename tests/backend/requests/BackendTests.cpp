#include <gtest/gtest.h>

#include "backend/account/BackendManager.h"
#include "backend/messages/ShopMessages.h"
#include "backend/requests/Backend.h"
#include "backend/requests/ManualDelayRequestTask.h"
#include "core/session/Grid.h"
#include "core/session/StartScene.h"
#include "core/util/TimeUtility.h"
#include "engine/base/Format.h"
#include "support/GameRig.h"
#include "support/ScriptedServer.h"

namespace Networking {
namespace {

using Messages::HireCoachRequest;
using Messages::PurchaseRacketRequest;

struct Requests : testing::Test {
    Requests() {
        LoadStartScene();
        BackendManager::SetServer(0);
    }

    auto Hire(RequestStrategy strategy = RequestStrategy::Silent) {
        return Grid::Backend->SendRequest(HireCoachRequest{"anna"}, strategy);
    }
    void Finish(const RequestTaskPtr<>& request) {
        ASSERT_TRUE(Rig.Until([&] { return request->IsCompleted(); }));
    }
    void Wait(double seconds) { Rig.Frames(static_cast<int>(seconds * 10), 0.1); }

    GameRig Rig;
    ScriptedServer Server;
};

TEST_F(Requests, TheyRunOneAtATimeInTheirOrder) {
    std::string order;
    const auto first = Hire(), second = Hire(), third = Hire();
    first->ContinueWith([&](auto&) { order += "1:" + std::to_string(Server.Calls("HireCoach").size()); });
    third->ContinueWith([&](auto&) { order += " 3:" + std::to_string(Server.Calls("HireCoach").size()); });
    EXPECT_THROW(first->ContinueWith([](auto&) {}), engine::Exception);
    EXPECT_THROW(first->Response(), engine::Exception);
    EXPECT_TRUE(Grid::Backend->HasRunningRequest());

    Finish(third);
    EXPECT_EQ(order, "1:1 3:3");
    EXPECT_EQ(Server.Calls("HireCoach")[2]["ReqID"], engine::Json(2));
    EXPECT_FALSE(Grid::Backend->HasRunningRequest());
}

TEST_F(Requests, AReplyBecomesAnOutcome) {
    const struct {
        const char* result;
        ErrorCode code, outcome;
        std::size_t bugReports;
    } cases[] = {
        {R"({"Status":0})", ErrorCode::NoError, ErrorCode::NoError, 0},
        {R"({"Status":1000})", ErrorCode::NoError, ErrorCode::NoError, 0},
        {R"({"Status":18})", ErrorCode::NoError, ErrorCode::PlayerNameTaken, 0},
        {R"({"Status":40})", ErrorCode::NoError, ErrorCode::UnknownError, 0},
        {R"({"Status":19})", ErrorCode::NotEnoughGold, ErrorCode::NotEnoughGold, 0},
        {R"({"Status":30})", ErrorCode::BadTimeStamp, ErrorCode::BadTimeStamp, 1},
        {R"({"Status":"broken"})", ErrorCode::InvalidResponseFormat, ErrorCode::InvalidResponseFormat, 1},
        {R"({"Status":0,"Data":[1]})", ErrorCode::InvalidResponseFormat, ErrorCode::InvalidResponseFormat, 1},
        {"17", ErrorCode::InvalidResponseFormat, ErrorCode::InvalidResponseFormat, 1},
    };
    for (const auto& c : cases) {
        SCOPED_TRACE(c.result);
        Server.OnFunction("HireCoach", c.result);
        const auto request = Hire();
        Finish(request);
        EXPECT_EQ(request->ErrorCode(), c.code);
        EXPECT_EQ(request->Outcome(), c.outcome);
        EXPECT_EQ(Rig.TakeBugReports().size(), c.bugReports);
    }
}

TEST_F(Requests, TheServersClockComesWithEveryReplyThatHasACredibleOne) {
    constexpr std::int64_t now = 1'700'000'000'000;
    engine::DateTime::SetUtcNow(engine::DateTime::FromUnixMilliseconds(now));
    EXPECT_EQ(Grid::Backend->ServerTimestamp(), now);
    for (const char* time : {"1700000006000", "0", "-9223372036854775808", "9223372036854775807", "4102444800000"}) {
        Server.OnFunction("HireCoach", engine::Format(R"({{"ST":{0}}})", time));
        const auto request = Hire();
        Finish(request);
        EXPECT_EQ(Grid::Backend->ServerTimestamp(), now + 6'000) << time;
        EXPECT_EQ(request->Response().ServerTime, now + 6'000) << time;
    }
}

TEST_F(Requests, ASilentOneIsRepeatedUnchangedAndGivesUpAfterThirtySeconds) {
    Server.LoseAnswers("/parse/functions/");
    const auto request = Hire();
    Wait(9.5);
    EXPECT_FALSE(Backend::BadConnectionStatus);
    Wait(20);
    EXPECT_TRUE(Backend::BadConnectionStatus);
    EXPECT_FALSE(request->IsCompleted());

    Wait(1);
    EXPECT_EQ(request->ErrorCode(), ErrorCode::TimeOut);
    EXPECT_FALSE(Backend::BadConnectionStatus);
    const auto calls = Server.Calls("HireCoach");
    ASSERT_EQ(calls.size(), 2u);
    EXPECT_EQ(calls[0], calls[1]);
}

TEST_F(Requests, OneThatIsCancelledInTheQueueIsNeverSent) {
    RequestsQueueLock hold = Grid::Backend->LockRequestsQueue();
    const auto dropped = Grid::Backend->SendRequest(PurchaseRacketRequest{3});
    const auto kept = Hire();
    dropped->ContinueWith([](auto&) { ADD_FAILURE() << "The canceller deals with the owner"; });
    dropped->TryCancel();
    Rig.Frames(5);
    EXPECT_TRUE(dropped->IsCanceled());
    EXPECT_TRUE(Server.Calls("").empty());

    hold.reset();
    Finish(kept);
    EXPECT_EQ(Server.Calls("").size(), 1u);
}

TEST_F(Requests, AResetLeavesNobodyWaiting) {
    Server.LoseAnswers("/parse/functions/");
    const auto running = Hire();
    const auto waiting = Grid::Backend->SendRequestAsync(HireCoachRequest{"ben"});
    Wait(11);
    Grid::BE->ResetState();
    Rig.Frames(1);
    EXPECT_TRUE(running->IsCanceled());
    EXPECT_TRUE(waiting.IsCanceled());
    EXPECT_FALSE(Grid::Backend->LastRequest());
    EXPECT_FALSE(Backend::BadConnectionStatus);
}

TEST_F(Requests, TheAwaitableSendFailsWhenTheServerRefuses) {
    Server.OnFunction("HireCoach", R"({"Status":21,"Mess":"Hired already"})");
    Server.OnFunction("PurchaseItem", R"({"Data":{"Currency":{}}})");
    const auto refused = Grid::Backend->SendRequestAsync(HireCoachRequest{"anna"});
    const auto bought = Grid::Backend->SendRequestAsync(PurchaseRacketRequest{3});
    ASSERT_TRUE(Rig.Until([&] { return bought.IsCompleted(); }));

    EXPECT_EQ(BackendException(refused.Failure()).ErrorCode, ErrorCode::AlreadyPurchased);
    EXPECT_EQ(refused.Failure().Message, "Hired already");
    EXPECT_TRUE(bought.Result().Currency);
}

TEST_F(Requests, ADelayHoldsBackASuccessButNotAFailure) {
    using Delay = ManualDelayRequestTask<Messages::PurchaseResponse>;
    const engine::Clock::Hold pause = engine::Time().Pause("The delay counts real time");
    Server.OnFunction("HireCoach", R"({"Data":{"Currency":{}}})");
    const auto success = Delay::Start(Hire(), 3.5f), cancelled = Delay::Start(Hire(), 3.5f);
    int continuations = 0;
    cancelled->ContinueWith([&](auto&) { ++continuations; });
    Wait(3.3);
    cancelled->TryCancel();
    EXPECT_FALSE(success->IsCompleted());
    Wait(0.4);
    EXPECT_TRUE(success->Data().Currency);
    EXPECT_EQ(continuations, 1);

    Server.OnFunction("HireCoach", R"({"Status":19})");
    const auto failure = Delay::Start(Hire(), 3.5f);
    Wait(0.5);
    EXPECT_EQ(failure->ErrorCode(), ErrorCode::NotEnoughGold);
}

}  // namespace
}  // namespace Networking
