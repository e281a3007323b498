#include <gtest/gtest.h>

#include "backend/account/BackendManager.h"
#include "backend/recordings/LoadRecordingTask.h"
#include "backend/recordings/RecordingLookups.h"
#include "backend/recordings/SaveRecordingTask.h"
#include "core/session/Grid.h"
#include "data/competition/LeagueFixtures.h"
#include "data/profile/ServerConfigFile.h"
#include "recording/format/Record.h"
#include "recording/recorder/GameRecorder.h"
#include "support/ScriptedServer.h"
#include "support/TestMatch.h"
#include "ui/framework/windows/MessageBox.h"
#include "ui/framework/windows/UIManager.h"

namespace Networking {
namespace {

using Data::RecordMode;

struct RecordingTasks : testing::Test {
    RecordingTasks() {
        Match.Steps(20);
        Grid::GMR->StopRecording();
        Recording = Grid::GMR->CurrentRecord();

        Server.On("/parse/files/", 201, R"({"name":"f.bin","url":")" + Server.Origin + R"(/f.bin"})");
        BackendManager::SetServer(0);
        GameRecorder::RecordMode = RecordMode::All;
    }

    auto Save(bool isDevCompleted = false) {
        return StartTask<Tasks::SaveRecordingTask>(engine::DateTime(), Recording, "match", Fixture, 80, isDevCompleted);
    }
    template <class Task> std::shared_ptr<Task> Ended(std::shared_ptr<Task> task) {
        EXPECT_TRUE(Match.Until([&] { return task->IsCompleted(); }));
        return task;
    }
    void Wait(double seconds) { Match.Frames(static_cast<int>(seconds * 10), 0.1); }

    TestMatch Match;
    ScriptedServer Server;
    std::shared_ptr<Record> Recording;
    std::shared_ptr<LeagueFixtures> Fixture =
        std::make_shared<LeagueFixtures>(LeagueFixtures{.id = "fx", .score_0 = 7, .score_1 = 2});
};

TEST_F(RecordingTasks, WhatIsSavedIsBoundToItsFixtureAndLoadsAgain) {
    EXPECT_TRUE(Ended(Save())->HasSucceeded());
    EXPECT_TRUE(FileManager::IsDone());
    const engine::Json binding = Server.Calls("SaveRecordingForFixture").at(0);
    EXPECT_EQ(binding["Recording"]["name"], engine::Json("f.bin"));
    EXPECT_EQ(binding["NOOP"], engine::Json(true));
    EXPECT_EQ(binding["HR"], engine::Json(80));

    Server.On("/f.bin", 200, engine::AsText(Server.Asked("/parse/files/").at(0).Body));
    const auto load = Ended(StartTask<LoadRecordingTask>(Fixture->replayUrl));
    ASSERT_TRUE(load->HasSucceeded()) << load->ErrorMessage();
    EXPECT_EQ(load->Result()->TotalFrameCount(), Recording->TotalFrameCount());

    Server.On("/f.bin", 200, "no recording");
    EXPECT_EQ(Ended(StartTask<LoadRecordingTask>(Fixture->replayUrl))->ErrorCode(), ErrorCode::InvalidResponseFormat);
}

TEST_F(RecordingTasks, TheRecordModeDecidesWhatIsSent) {
    const struct {
        RecordMode mode;
        int opponentPoints;
        bool isDevCompleted, isSent;
    } cases[] = {{RecordMode::Disabled, 2, false, false},
                 {RecordMode::All, 5, false, true},
                 {RecordMode::All, 5, true, false},
                 {RecordMode::GoodOnly, 2, false, true},
                 {RecordMode::GoodOnly, 3, false, false}};
    std::size_t uploads = 0;
    for (const auto& c : cases) {
        GameRecorder::RecordMode = c.mode;
        Recording->Score = Score(7, c.opponentPoints);
        EXPECT_TRUE(Ended(Save(c.isDevCompleted))->HasSucceeded());
        EXPECT_EQ(Server.Asked("/parse/files/").size(), uploads += c.isSent);
    }
}

TEST_F(RecordingTasks, ARefusedOrCancelledSaveLeavesNoUploadBehind) {
    Server.OnFunction("SaveRecordingForFixture", R"({"Status":5})");
    EXPECT_EQ(Ended(Save())->ErrorCode(), ErrorCode::FixtureNotFound);
    EXPECT_EQ(Match.TakeBugReports().size(), 1u);

    const auto cancelled = Save();
    cancelled->Cancel();
    EXPECT_TRUE(FileManager::IsDone());
    Wait(1);
    EXPECT_TRUE(cancelled->IsCanceled());
    EXPECT_EQ(Server.Calls("SaveRecordingForFixture").size(), 1u);
}

TEST_F(RecordingTasks, ASlowDownloadAsksOnce) {
    UIManager::LoadSceneNow();
    Server.LoseAnswers("/slow");
    const auto askedAfterFifteenSeconds = [&] {
        Wait(14.5);
        EXPECT_FALSE(UIManager::IsWindowOpened("MessageBox"));
        Wait(3.5);
        return engine::Ref<UI::MessageBox>(dynamic_cast<UI::MessageBox*>(UIManager::GetOpenedWindow("MessageBox")));
    };

    const auto patient = StartTask<LoadRecordingTask>(Server.Origin + "/slow");
    askedAfterFifteenSeconds()->OnYesClicked();
    Wait(29.5);
    EXPECT_FALSE(patient->IsCompleted());
    Wait(1);
    EXPECT_EQ(patient->ErrorCode(), ErrorCode::TimeOut);

    const auto impatient = StartTask<LoadRecordingTask>(Server.Origin + "/slow");
    askedAfterFifteenSeconds()->OnNoClicked();
    EXPECT_TRUE(impatient->IsCanceled());
}

TEST_F(RecordingTasks, TheLookUpsListWhatTheServerHas) {
    Server.OnFunction("GetUserGameFiles", R"({"Data":[{"Url":"http://host/a b"}]})");
    EXPECT_EQ(Ended(StartTask<Tasks::GetGameFilesByName>("Anna", 1))->Result().at(0).Url, "http://host/a%20b");

    Server.OnFunction("GetHighlights", R"([{"Rating":9,"Data":{"TopName":"Ben"}}])");
    EXPECT_EQ(Ended(StartTask<Tasks::GetHighlights>())->Result().at(0).Data.TopName, "Ben");
}

}  // namespace
}  // namespace Networking
