#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "core/util/GameSerializer.h"
#include "engine/net/Http.h"
#include "engine/platform/App.h"
#include "recording/worker/FixtureRun.h"
#include "recording/worker/ReplayRun.h"
#include "recording/worker/ServerReplayController.h"
#include "server/Administration.h"
#include "server/BoxClient.h"
#include "server/world/Pairing.h"

namespace {

using testing::HasSubstr;
using testing::IsEmpty;
using testing::SizeIs;
using States = Server::AgentMatch::States;

/// Workers against the real server, one after the other, for a player whose agent has matches to play.
class Worker : public testing::Test {
protected:
    /// Each run has an engine of its own, as it has a process of its own.
    void Start(const std::string& options) {
        rig.RestartEngine();
        engine::Files::SetRoot(_serverFolder + "/worker");
        engine::Http::Serve(server.Origin + "/", [this](const engine::HttpQuestion& question) {
            const bool isSave = question.Url.ends_with("/SavePlayedFixture");
            if (isSave && lostSaves > 0) return --lostSaves, engine::HttpAnswer::Unreachable("Lost");
            saves += isSave;
            return server.Box().Answer(question);
        });
        engine::Http::SetDisturbance(
            [this](const engine::HttpQuestion&) { return engine::Http::Disturbance{.DelaySeconds = delay}; });
        engine::App::SetArguments({"--worker", "-CustomArgs:Login=worker;" + options});
        ServerReplayController::Create();
    }

    /// Whether the run has ended well.
    bool Run(const std::string& options) {
        Start(options);
        EXPECT_TRUE(Until(engine::Engine::IsQuitting));
        return !ServerReplayController::Inst->HasFailed();
    }

    /// No time passes while a file is being packed, so a busy machine cannot make an upload late.
    bool Until(const std::function<bool()>& condition) {
        for (int frame = 0; frame < 100'000 && !condition(); ++frame) {
            rig.Frames(1);
            rig.Settle();
        }
        return condition();
    }

    void Queue(int count) {
        Server::Store store(server.Box().File());
        while (count-- > 0) {
            const std::string opponent = Server::Pairing::PickOpponent(
                store, store.Players.Get(ann.Id).Profile, /*rating*/ 1000, {}, Server::Players::Among::Computers);
            store.AgentMatches.Save({.FixtureId = engine::Format("fixture{0}", count),
                                     .PlayerId = ann.Id,
                                     .OpponentId = opponent,
                                     .Time = store.Now()});
        }
        store.Commit();
    }

    std::vector<Server::AgentMatch> Matches(States state) {
        auto matches = Server::Store(server.Box().File()).AgentMatches.Of(ann.Id);
        std::erase_if(matches, [state](const Server::AgentMatch& match) { return match.State != state; });
        return matches;
    }

    void ExpectPasswordNowhere(const std::string& secret) {
        EXPECT_EQ(rig.CountLogged(secret), 0);
        EXPECT_THAT(rig.Telemetry(secret), IsEmpty());
    }

    GameRig rig;
    TestServer server;
    Server::BoxClient ann{server.Box(), "ann"};
    const std::string password = Server::Administration::RenewWorkerPassword(server.Box().File());
    const std::string usualOptions = "Pass=" + password + ";ServerID=0;MaxFrameDuration=5;Label=";
    int saves = 0, lostSaves = 0;
    double delay = 0;

private:
    const std::string _serverFolder = server.Box().Folder();
};

TEST_F(Worker, EachResultIsSavedOnceThoughAWorkerDiesOnTheWay) {
    Queue(3);
    Start(usualOptions);
    ASSERT_TRUE(Until([&] { return rig.CountLogged("Start Game") == 2; }));
    rig.Frames(50);

    // What the dead one has borrowed is its own for ten minutes.
    EXPECT_TRUE(Run(usualOptions));
    EXPECT_EQ(rig.CountLogged("No fixtures to simulate"), 1);
    EXPECT_THAT(Matches(States::Played), SizeIs(1));

    Server::Administration::AdvanceClock(server.Box().File(), /*hours*/ 0.2);
    EXPECT_TRUE(Run(usualOptions));
    EXPECT_EQ(saves, 3);
    ASSERT_THAT(Matches(States::Played), SizeIs(3));
    for (const Server::AgentMatch& match : Matches(States::Played)) {
        EXPECT_GE(std::max(match.AgentScore, match.OpponentScore), 7);
        EXPECT_GE(std::abs(match.AgentScore - match.OpponentScore), 2);
        EXPECT_EQ(match.RecordingFile.empty(), match.AgentScore < 3) << "only a rout is not worth watching";
    }

    const auto sums = GameSerializer::DeserializeFromJSON<ServerSimulationStatistics>(FixtureRun::StatisticsPath());
    ASSERT_TRUE(sums);
    EXPECT_EQ(sums->MatchCount, 2);
    EXPECT_GE(sums->ServesCount, sums->ScoreCount);
    ExpectPasswordNowhere(password);
}

TEST_F(Worker, AResultIsSentAgainAndTheRunFailsWhenNoneArrives) {
    Queue(1);
    lostSaves = 5;
    EXPECT_TRUE(Run(usualOptions));
    EXPECT_THAT(Matches(States::Played), SizeIs(1));

    Queue(1);
    lostSaves = 1000;
    EXPECT_FALSE(Run(usualOptions));
    EXPECT_THAT(rig.TakeBugReports(), testing::Contains(HasSubstr("has not reached the server")));
}

TEST_F(Worker, InReplayModeItFindsEveryPointOfItsOwnMatchAsRecorded) {
    Queue(1);
    ASSERT_TRUE(Run(usualOptions));
    const Server::AgentMatch played = Matches(States::Played).at(0);

    delay = 6;  // of each answer: the session asks for both players before it begins
    EXPECT_TRUE(Run(usualOptions + ";Mode=Replay"));
    const auto counts = GameSerializer::DeserializeFromJSON<RecordReplayStatistics>(ReplayRun::FailedServesPath());
    ASSERT_TRUE(counts);
    EXPECT_GE(counts->TotalReplayedServesCount, played.AgentScore + played.OpponentScore);
    EXPECT_EQ(counts->FailedReplayServesCount, 0);
}

TEST_F(Worker, AWrongPasswordAndMissingOptionsEndTheRunWithOneReportThatDoesNotShowIt) {
    Queue(1);
    EXPECT_FALSE(Run("Pass=not-the-password"));

    EXPECT_THAT(rig.TakeBugReports(), testing::ElementsAre(HasSubstr("Login error: ")));
    EXPECT_EQ(rig.CountLogged("any custom argument named [ServerID]"), 1);
    EXPECT_THAT(Matches(States::Queued), SizeIs(1));
    ExpectPasswordNowhere("not-the-password");
}

TEST_F(Worker, AnAccountWithoutTheRightGetsNothingAndQuits) {
    Queue(1);
    EXPECT_FALSE(Run("Login=ann;ServerID=0;Pass=" + Server::BoxClient::PasswordOf("ann")));
    EXPECT_THAT(rig.TakeBugReports(), testing::ElementsAre(HasSubstr("GetServerPlayFixtures failed")));
}

}  // namespace
