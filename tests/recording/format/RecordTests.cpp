#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include <cstring>
#include <filesystem>

#include "core/session/Grid.h"
#include "engine/formats/Binary.h"
#include "engine/formats/Zip.h"
#include "engine/math/Random.h"
#include "engine/storage/Files.h"
#include "engine/storage/Resources.h"
#include "match/referee/Judge.h"
#include "match/referee/statistics/MatchStatisticsData.h"
#include "recording/format/Record.h"
#include "recording/frames/AnimationFrame.h"
#include "recording/frames/AnimationTransition.h"
#include "recording/frames/JudgeTennisAction.h"
#include "recording/frames/KeyPoint.h"
#include "recording/recorder/GameRecorder.h"
#include "support/RecordedMatch.h"

namespace {

using testing::ElementsAre;

template <class T> T* AddAt(std::vector<T*>& actions, std::int32_t frame) {
    actions.push_back(T::Get());
    actions.back()->FrameNumber = frame;
    return actions.back();
}

/// The bottom player's x tells which step a key point once was.
Record Steps(RecordFormatMode format, int count, std::initializer_list<std::int32_t> serves = {}) {
    Record record("test");
    record.FormatMode = format;
    record.GameVersion = "70";
    for (int step = 0; step < count; ++step) {
        if (format == RecordFormatMode::Full) record.Frames.emplace_back().Time = static_cast<float>(step);
        if (format == RecordFormatMode::Animation) record.GameAnimationFrames.push_back(AnimationFrame::Get());
        AddAt(record.KeyPoints, step)->BottomPlayerPosition.x = static_cast<float>(step);
    }
    for (const std::int32_t frame : serves) AddAt(record.JudgeTennisActions, frame)->ActionType = ActionsType::NewServe;
    return record;
}

std::vector<std::int32_t> FramesOf(const auto& actions) {
    std::vector<std::int32_t> frames;
    for (const auto& action : actions) frames.push_back(PartOf(action).FrameNumber);
    return frames;
}

struct RecordTest : testing::Test {
    RecordTest() { Record::InitRecordPools(); }

    GameRig Rig;
};

TEST_F(RecordTest, StoredFilesKeepTheirSizes) {
    Record seen = Steps(RecordFormatMode::Animation, 500, {0, 300});
    for (int transition = 0; transition < 12; ++transition) AddAt(seen.AnimationTransitions, transition);
    EXPECT_EQ(seen.ToBytes().size(), 63'966);

    Record full = Steps(RecordFormatMode::Full, 500, {0, 300});
    full.TennisActions.resize(4);
    for (int move = 0; move < 3; ++move) AddAt(full.KeyPoints, 499);
    EXPECT_EQ(full.ToBytes().size(), 212'570);
    EXPECT_EQ(engine::AsText(full.ToBytes()).substr(0, 6), std::string_view("\4\0000.17", 6));
}

TEST_F(RecordTest, OnlyATrainingKeepsItsCoachAndAFullMatchGetsItsGamesBack) {
    Record record = Steps(RecordFormatMode::Full, 3);
    record.CoachId = "henrik";
    record.Statistics->FullGame = true;
    record.Statistics->TopPlayer.Games = {6, 6};
    record.Statistics->BottomPlayer.Games = {4, 3};
    EXPECT_EQ(record.DeepClone()->CoachId, std::nullopt);

    record.MatchType = MatchTypes::Training;
    const auto clone = record.DeepClone();
    EXPECT_EQ(clone->CoachId, "henrik");
    EXPECT_THAT(clone->Score.GameTopPlayerScoreList, ElementsAre(0, 6, 6));
    EXPECT_THAT(clone->Score.GameBottomPlayerScoreList, ElementsAre(0, 4, 3));
    EXPECT_EQ(clone->ToBytes(), record.ToBytes());
}

TEST_F(RecordTest, ACutJoinsTheKeptStepsAndGivesTheOthersBackToTheirPools) {
    Record record = Steps(RecordFormatMode::Full, 50, {12, 25, 35});
    record.JudgeTennisActions[2]->ServeFinalGoalFrame = 38;
    record.KeyPoints.insert(record.KeyPoints.begin() + 13, KeyPoint::Get())[0]->FrameNumber = 12;

    const RecordRange kept[] = {{10, 19}, {30, 39}};
    record.CutRecordRanges(kept);

    EXPECT_THAT(FramesOf(record.JudgeTennisActions), ElementsAre(2, 15));
    EXPECT_EQ(record.JudgeTennisActions[1]->ServeFinalGoalFrame, 18);
    ASSERT_EQ(record.TotalFrameCount(), 20);
    ASSERT_EQ(record.KeyPoints.size(), 20);
    for (int step = 0; step < 20; ++step) {
        const auto original = static_cast<float>(step + (step < 10 ? 10 : 20));
        EXPECT_EQ(record.Frames[step].Time, original);
        EXPECT_EQ(record.KeyPoints[step]->FrameNumber, step);
        EXPECT_EQ(record.KeyPoints[step]->BottomPlayerPosition.x, original);
    }
    EXPECT_EQ(KeyPoint::Pool->InUseCount(), 20);
    EXPECT_EQ(JudgeTennisAction::Pool->InUseCount(), 2);
}

TEST_F(RecordTest, AServeRunsUntilAfterItsPointButNeverIntoTheNext) {
    Record record = Steps(RecordFormatMode::Animation, 400, {100, 260});
    record.JudgeTennisActions[0]->ServeFinalGoalFrame = 180;

    EXPECT_EQ(record.GetServeRangeUntilGoal(0, 150), (RecordRange{100, 259}));
    EXPECT_EQ(record.GetServeRangeUntilGoal(0, 50), (RecordRange{100, 230}));
    EXPECT_EQ(record.GetServeRangeUntilGoal(1, 50), (RecordRange{260, 399}));
}

TEST_F(RecordTest, TheLastBallBeginsWithBothPosesThoughNoTransitionFollows) {
    Record record = Steps(RecordFormatMode::Animation, 400, {0, 200});
    record.JudgeTennisActions[0]->ServeFinalGoalFrame = 50;
    AddAt(record.AnimationTransitions, 10);

    record.RemoveServe(1, /*afterGoalTime*/ 1, /*frameToCutAfter*/ 300);

    EXPECT_THAT(FramesOf(record.JudgeTennisActions), ElementsAre(0, 101));
    EXPECT_THAT(FramesOf(record.AnimationTransitions), ElementsAre(10, 101, 101));
    EXPECT_EQ(record.TotalFrameCount(), 201);
}

TEST_F(RecordTest, ACountThatTheFileCannotHoldAndAFileThatInflatesTooFarAreRefused) {
    engine::Bytes file = Steps(RecordFormatMode::Animation, 0).ToBytes();
    constexpr std::size_t ServeCountAt = 280;
    std::fill_n(file.begin() + ServeCountAt, 3, 0xFF);
    file[ServeCountAt + 3] = 0x7F;
    EXPECT_THROW(Record("damaged").LoadFromBytes(file), engine::BadData);
    EXPECT_EQ(JudgeTennisAction::Pool->InUseCount(), 0);

    const engine::Bytes bomb = engine::Zip::Compress(engine::Bytes(Record::LargestFileSize + 1));
    EXPECT_THROW(Record("damaged").DecompressAndLoadFromBytes(bomb), engine::BadData);
}

TEST_F(RecordTest, AMatchWithoutAPlaceAPoseOrKeyPointsIsRefused) {
    const std::function<void(Record&)> damages[] = {
        [](Record& record) { record.PlayedClubParams.ClubType = ClubTypes::None; },
        [](Record& record) {
            record.GameAnimationFrames[1]->TopCharacterAnimationState.MovementState = MovementState{MovementStateCount};
        },
        [](Record& record) { record.KeyPoints.clear(); }};
    for (const auto& damage : damages) {
        Record record = Steps(RecordFormatMode::Animation, 3);
        EXPECT_NO_THROW(Record("sound").LoadFromBytes(record.ToBytes()));
        damage(record);
        EXPECT_THROW(Record("damaged").LoadFromBytes(record.ToBytes()), engine::BadData) << &damage - damages;
    }
}

engine::Bytes StoredFile(RecordFormatMode format) {
    const auto path = std::filesystem::path(engine::Resources::Root()).parent_path() / "tests/recording/files" /
                      engine::EnumName(format);
    return engine::Files::Read(path.string() + ".rec");
}

TEST(StoredRecordings, FilesOfFormat0_17AreStillReadAndWrittenAlike) {
    RecordedMatch match(RecordFormatMode::Full);
    for (const RecordFormatMode format : {RecordFormatMode::Full, RecordFormatMode::Animation}) {
        const engine::Bytes file = StoredFile(format);

        Record record("stored");
        record.DecompressAndLoadFromBytes(file);
        EXPECT_EQ(record.FormatMode, format);
        EXPECT_EQ(record.TopPlayerName, "Nadia");
        EXPECT_EQ(record.TotalFrameCount(), 1500);
        EXPECT_GE(record.JudgeTennisActions.size(), 2);
        EXPECT_EQ(record.ToBytes(), engine::Zip::Decompress(file));
    }
}

/// A Full recording holds what the players did. Where the ball goes follows from rules and tuning, so these must stay
/// as they were: a point that ends otherwise is reported, and fails this test.
TEST(StoredRecordings, TheRecordedPointEndsAsItDid) {
    RecordedMatch match(RecordFormatMode::Full);
    match.Finish();
    const engine::EventLog points{Judge::Goal_E};
    match.Watch(StoredFile(RecordFormatMode::Full));
    match.WatchToTheEnd();
    EXPECT_EQ(points.Count(), 1);
}

/// Most of a file is steps, so the damage favours its two ends and takes the values that do harm.
void Damage(engine::Bytes& file, engine::Random& chance) {
    constexpr std::uint32_t Harmful[] = {0x7FFFFFFF, 0x80000000, 0xFFFFFFFF, 0x7FC00000, 0x7F800000, 0, 1, 7, 99, 5000};
    const int size = static_cast<int>(file.size()) - 4;
    const int kind = chance.Range(0, 10);
    if (kind == 0) {
        file.resize(chance.Range(0, size));
        return;
    }
    for (int count = chance.Range(1, kind < 5 ? 3 : 12); count > 0; --count) {
        const int at = kind < 4    ? chance.Range(0, 300)
                       : kind == 4 ? size - chance.Range(0, 100)
                                   : chance.Range(0, size);
        if (chance.Value() < 0.5f) {
            file[at] = static_cast<std::uint8_t>(chance.Range(0, 256));
        } else {
            std::memcpy(&file[at], &Harmful[chance.Range(0, static_cast<int>(std::size(Harmful)))], 4);
        }
    }
}

/// DAMAGED_RECORDINGS=5000 makes it the long run, and --gtest_shuffle --gtest_random_seed=N does other damage.
TEST(DamagedRecordings, EachIsRefusedOrPlaysToItsEnd) {
    const char* wanted = std::getenv("DAMAGED_RECORDINGS");
    for (const RecordFormatMode format : {RecordFormatMode::Full, RecordFormatMode::Animation}) {
        RecordedMatch match(format);
        match.Steps(260);
        const engine::Bytes sound = match.Finish();

        engine::Random chance(7 + testing::UnitTest::GetInstance()->random_seed());
        int refused = 0, played = 0;
        while (refused + played < (wanted ? std::atoi(wanted) : 100)) {
            engine::Bytes file = sound;
            Damage(file, chance);
            try {
                match.Watch(file);
                match.StepsUntil([] { return !Grid::JDG->IsMatchPlaying(); }, 270);
                ++played;
            } catch (const engine::BadData&) {
                ++refused;
            }
            match.TakeBugReports();
        }
        EXPECT_GT(refused, 10);
        EXPECT_GT(played, 10);
    }
}

}  // namespace
