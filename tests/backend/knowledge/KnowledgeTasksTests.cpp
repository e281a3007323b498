#include <gmock/gmock.h>

#include "ai/knowledge/ACManager.h"
#include "backend/account/BackendManager.h"
#include "backend/files/FileManager.h"
#include "backend/knowledge/LoadKnowledgeTasks.h"
#include "backend/requests/Backend.h"
#include "core/session/Grid.h"
#include "data/profile/PlayerData.h"
#include "match/character/model/Character.h"
#include "match/referee/MatchInfo.h"
#include "support/ScriptedServer.h"
#include "support/TestMatch.h"

namespace Networking::Tasks {
namespace {

using testing::HasSubstr;

struct KnowledgeTasks : testing::Test {
    KnowledgeTasks() {
        Server.On("/parse/files/", 201, R"({"name":"f.bin","url":"http://host/f.bin"})");
        Server.On("/good", 200, engine::AsText(Grid::ACM().GetCoachPrimaryKnowledge()));
        Server.On("/bad", 200, "no knowledge");
        Server.On("/lost", 503, "");
        BackendManager::SetServer(0);
    }

    NetworkTaskPtr<> Ended(NetworkTaskPtr<> task) {
        EXPECT_TRUE(Match.Until([&] { return task->IsCompleted(); }));
        return task;
    }
    NetworkTaskPtr<> Save() { return Grid::ACM().SaveKnowledgeAsync({}, {{1}, {2}, /*PrimaryCrc*/ 77}, {}, {}); }
    Data::PlayerAgent AgentAt(const char* primary, const char* secondary) const {
        return {Server.Origin + primary, Server.Origin + secondary};
    }

    TestMatch Match;
    ScriptedServer Server;
    Character& Top = Match.Player(PlayerCourtSides::TopPlayer);
};

TEST_F(KnowledgeTasks, ASecondSaveTakesThePlaceOfTheFirst) {
    const auto first = Save(), second = Save();
    EXPECT_TRUE(first->IsCanceled());
    EXPECT_TRUE(Ended(second)->HasSucceeded());
    EXPECT_TRUE(Grid::BE->IsKnowledgeBeenChecked);
    EXPECT_TRUE(FileManager::IsDone());

    const auto registrations = Server.Calls("SetUserDataFiles");
    ASSERT_EQ(registrations.size(), 1u);
    EXPECT_EQ(registrations[0]["ACDataCRC"], engine::Json(77));
    EXPECT_EQ(registrations[0]["ACDataSecCRC"], engine::Json(0));
    EXPECT_TRUE(registrations[0]["RefData"].IsNull());
    EXPECT_TRUE(registrations[0]["PlayerID"].IsNull());
}

TEST_F(KnowledgeTasks, AWorkersFilesAreThoseOfThePlayerForWhomItPlayed) {
    Grid::BE->TargetPlayerID = "anna";
    EXPECT_TRUE(Ended(Save())->HasSucceeded());
    EXPECT_TRUE(Ended(Save())->HasSucceeded());

    const auto registrations = Server.Calls("SetUserDataFiles");
    EXPECT_EQ(registrations.at(0)["PlayerID"], engine::Json("anna"));
    EXPECT_TRUE(registrations.at(1)["PlayerID"].IsNull());
}

TEST_F(KnowledgeTasks, ARefusedSaveForgetsWhatWasLearned) {
    Server.OnFunction("SetUserDataFiles", R"({"Status":25})");
    Grid::ACM().CurrentAcData = AI::KnowledgeData{{1}};
    EXPECT_EQ(Ended(Save())->ErrorCode(), ErrorCode::NoPermission);
    EXPECT_FALSE(Grid::ACM().CurrentAcData);
    EXPECT_FALSE(Grid::BE->IsKnowledgeBeenChecked);
}

TEST_F(KnowledgeTasks, ALogIsUploadedAndEntered) {
    EXPECT_TRUE(Ended(ACManager::SaveDMRLogAsync({}, "log", engine::Bytes{1}, "DMR_Top", "a", "b"))->HasSucceeded());
    EXPECT_THAT(engine::AsText(Server.Asked("/parse/classes/ACLogFiles").at(0).Body), HasSubstr(R"("Type":"DMR_Top")"));
    EXPECT_TRUE(FileManager::IsDone());
}

TEST_F(KnowledgeTasks, ThePlayersDamagedKnowledgeIsFetchedAgainAndThenTakenApart) {
    EXPECT_TRUE(Ended(StartTask<LoadPlayerKnowledgeTask>(AgentAt("/bad", "/good"), &Top, "Anna"))->HasSucceeded());
    EXPECT_EQ(Server.Asked("/bad").size(), 2u);

    const auto reports = Match.TakeBugReports();
    ASSERT_EQ(reports.size(), 2u);
    EXPECT_THAT(reports[1], HasSubstr("Use only secondary knowledge: success"));
}

TEST_F(KnowledgeTasks, AFailedDownloadStopsThePlayerButNotTheOpponent) {
    const auto own = Ended(StartTask<LoadPlayerKnowledgeTask>(AgentAt("/lost", "/lost"), &Top, "Anna"));
    EXPECT_TRUE(own->IsFaulted());

    const auto match = std::make_shared<MatchInfo>(MatchInfo{.OpponentData = std::make_shared<PlayerData>()});
    match->OpponentData->Agent = AgentAt("/lost", "/lost");
    EXPECT_TRUE(Ended(StartTask<LoadOpponentKnowledgeTask>(&Top, match))->HasSucceeded());
    EXPECT_EQ(Top.CommanderType(), CommanderTypes::PluginAI);

    Server.On("/lost", 200, engine::AsText(Grid::ACM().GetCoachPrimaryKnowledge()));
    own->Restart();
    EXPECT_TRUE(Ended(own)->HasSucceeded());
    Match.TakeBugReports();
}

}  // namespace
}  // namespace Networking::Tasks
