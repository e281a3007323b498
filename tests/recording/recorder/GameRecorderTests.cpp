#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "app/Exhibition.h"
#include "core/session/Grid.h"
#include "match/character/model/Character.h"
#include "match/character/motion/CharacterMotion.h"
#include "match/referee/Judge.h"
#include "recording/format/Record.h"
#include "recording/frames/JudgeTennisAction.h"
#include "recording/frames/KeyPoint.h"
#include "recording/recorder/GameRecorder.h"
#include "support/AllocationCounter.h"
#include "support/RecordedMatch.h"
#include "support/Sides.h"

namespace {

TEST(GameRecorder, AMoveIsNewInExactlyOneFrameInBothFormats) {
    for (const RecordFormatMode format : {RecordFormatMode::Full, RecordFormatMode::Animation}) {
        RecordedMatch match(format, {});
        EXPECT_EQ(Grid::GMR->GetLastRecordedFrame(), nullptr);

        const glm::vec3 aside = match.Player(Bottom).RootTransform().Position() + glm::vec3(1, 0, 0);
        int newFrames = 0;
        for (int step = 1; step <= 200; ++step) {
            if (step == 20) match.Player(Bottom).Motion()->SetMovePoint({.Target = aside});
            match.Steps(1);
            const GameFrame& frame = *Grid::GMR->GetLastRecordedFrame();
            newFrames += frame.BottomPlayer.ActionPoints.ExecutedMovePoint.IsRealNew();
            EXPECT_FLOAT_EQ(frame.Time, 0.02f * static_cast<float>(step));
        }
        EXPECT_EQ(newFrames, 1);
        EXPECT_EQ(match.Recording().Frames.size(), format == RecordFormatMode::Full ? 200 : 2);
        EXPECT_EQ(match.Recording().TotalFrameCount(), 200);
    }
}

TEST(GameRecorder, AStepOfTheAnimationFormatAllocatesNothingOnceItsListsHaveGrown) {
    RecordedMatch match(RecordFormatMode::Animation);
    match.Steps(1030);

    std::optional<AllocationCounter> counter;
    std::int64_t allocations = 0;
    auto& recorderPhase = engine::Engine::At(engine::Phase::Recorder);
    const engine::Connection before = recorderPhase.Connect([&] { counter.emplace(); }, -1);
    const engine::Connection after = recorderPhase.Connect([&] { allocations += counter->Count(); }, 1);
    match.Steps(1000);
    EXPECT_EQ(allocations, 0);
}

TEST(GameRecorder, AFullMatchInTheFullFormatKeepsOnlyTheCurrentGame) {
    RecordedMatch match(RecordFormatMode::Full, {.IsTiebreakOnly = false});
    for (int point = 0; point < 5; ++point) {
        match.Steps(10);
        match.WinPoint(Bottom);
        match.SkipToNextServe();
    }

    const Record& record = match.Recording();
    ASSERT_EQ(record.JudgeTennisActions.size(), 2);
    EXPECT_EQ(record.JudgeTennisActions[0]->FrameNumber, 0);
    EXPECT_EQ(record.JudgeTennisActions[0]->BeforeNewServeJudgeState.Score.GameBottomPlayerScore(), 1);
    EXPECT_EQ(Grid::GMR->CurrentFrameNumber(), record.TotalFrameCount());
    EXPECT_EQ(record.KeyPoints.back()->FrameNumber, record.TotalFrameCount() - 1);
}

TEST(GameRecorder, ABugRecordIsACopyOfTheLastTwoServes) {
    RecordedMatch match(RecordFormatMode::Full);
    match.PlayServes(4);
    const Record& record = match.Recording();

    const std::shared_ptr<Record> copy = Grid::GMR->CreateBugRecord();
    EXPECT_EQ(copy->JudgeTennisActions.size(), 2);
    EXPECT_EQ(copy->TotalFrameCount(), record.TotalFrameCount() - record.JudgeTennisActions[2]->FrameNumber);
    EXPECT_EQ(copy->BottomPlayerName, "Marco");
    EXPECT_EQ(record.JudgeTennisActions.size(), 4);

    match.Finish();
    Grid::GMR->DeleteAllRecordings();
    EXPECT_EQ(Grid::GMR->CreateBugRecord(), nullptr);
}

TEST(LearningSegments, TheyFollowTheCutAndAnOpenOneEndsWithTheMatch) {
    GameRig rig;
    LearningSegments segments;
    segments.OnMatchStart(/*isLearning*/ true, /*isInUse*/ true);
    segments.OnStep(false, 600);
    segments.OnStep(true, 3000);
    segments.OnCut(4000);
    segments.OnStep(false, 200);
    segments.OnStep(true, 500);
    segments.OnMatchEnd(/*isLearning*/ true, /*isInUse*/ true, 900);

    EXPECT_THAT(segments.All(), testing::ElementsAre(ACLSLog{0, 200}, ACLSLog{500, 899}));
}

}  // namespace
