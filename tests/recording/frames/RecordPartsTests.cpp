#include <gtest/gtest.h>

#include "core/util/IRecordPartSerializableExtentions.h"
#include "recording/frames/AnimationFrame.h"
#include "recording/frames/AnimationTransition.h"
#include "recording/frames/GameFrame.h"
#include "recording/frames/JudgeTennisAction.h"
#include "recording/frames/KeyPoint.h"
#include "recording/frames/ScreenActions.h"

namespace {

using namespace IRecordPartSerializableExtentions;

/// Every byte, set alone, must come back in its place: no field is lost, and reader and writer agree on the order.
template <class Part> void ExpectFixedLayout(std::size_t size) {
    SCOPED_TRACE(typeid(Part).name());
    ASSERT_EQ(GetAsBytes(Part()), engine::Bytes(size, 0));
    for (std::size_t index = 0; index < size; ++index) {
        engine::Bytes bytes(size, 0);
        bytes[index] = 1;
        Part part;
        GetFromBytes(part, bytes);
        EXPECT_EQ(GetAsBytes(part), bytes) << "byte " << index;
    }
}

template <class T> T ValueAt(const engine::Bytes& bytes, std::size_t offset) {
    return RecordBinaryReader(engine::ByteView(bytes).subspan(offset)).Read<T>();
}

TEST(RecordParts, HaveTheirSizesAndReadBack) {
    ExpectFixedLayout<Score>(8);
    ExpectFixedLayout<TennisAction>(42);
    ExpectFixedLayout<TouchAction>(25);
    ExpectFixedLayout<AssistantHintAction>(58);
    ExpectFixedLayout<KeyPoint>(72);
    ExpectFixedLayout<AnimationTransition>(25);
    ExpectFixedLayout<IndicatorAction>(41);
    ExpectFixedLayout<MatchReviewAction>(12);
    ExpectFixedLayout<ServeCharactersState>(10);
    ExpectFixedLayout<GameFrame>(351);
    ExpectFixedLayout<AnimationFrame>(88);
}

TEST(TennisAction, HasItsPositionBeforeItsFrame) {
    const TennisAction move(7, ActionsType::SetMovePoint, /*isBottomPlayer*/ true, {1, 0, -2}, ShotTypes::None, 0, 0,
                            /*isFastMotion*/ false, TimingState::None);
    engine::Bytes expected{0, 0, 0, 0, 0, 0, 0x80, 0x3f, 0, 0, 0, 0, 0, 0, 0, 0xc0, 7, 0, 0, 0, 1};
    expected.resize(42);
    EXPECT_EQ(GetAsBytes(move), expected);
}

TEST(GameFrame, TheAgentFindsItsFieldsAtFixedOffsets) {
    GameFrame frame;
    frame.Time = 1.5f;
    frame.BottomPlayer.ActionPoints.NextHitPoint.Precision = 0.25f;
    frame.TopPlayer.Stamina = 0.5f;
    frame.TopPlayer.ActionPoints.NextMovePoint.IsFastMotion = true;
    frame.Ball.IsBallOutOfBounds = true;
    frame.Judge.BallGroundTouchCount = 2;
    frame.Judge.Score = {3, 4};

    const engine::Bytes bytes = GetAsBytes(frame);
    EXPECT_EQ(ValueAt<float>(bytes, 8), 1.5f);
    EXPECT_EQ(ValueAt<float>(bytes, 12 + 88 + 22), 0.25f);
    EXPECT_EQ(ValueAt<float>(bytes, 160 + 16), 0.5f);
    EXPECT_TRUE(ValueAt<bool>(bytes, 160 + 133 + 14));
    EXPECT_TRUE(ValueAt<bool>(bytes, 320));
    EXPECT_EQ(ValueAt<std::int32_t>(bytes, 329), 2);
    EXPECT_EQ(ValueAt<std::int32_t>(bytes, 347), 4);
}

TEST(GameFrame, APointIsNewWhenItsPlaceOrItsPaceHasChanged) {
    MovePositionedAction before, now;
    before.SetPosition(glm::vec3(1, 0, 2));
    now.SetPosition(glm::vec3(1, 1e-6f, 2));
    now.CheckForNew(before);
    EXPECT_FALSE(now.IsNew);

    now.IsFastMotion = true;
    now.CheckForNew(before);
    EXPECT_TRUE(now.IsRealNew());

    now.SetPosition(std::nullopt);
    now.CheckForNew(before);
    EXPECT_TRUE(now.IsNew);
    EXPECT_FALSE(now.IsRealNew());
}

TEST(KeyPoint, CompressedItKeepsMillimetresAndTheYaw) {
    KeyPoint point, read;
    point.BallPosition = {-2.7182818f, 1, 0};
    point.TopCharacterRotation = {10, 181.5f, 30};

    engine::Bytes bytes;
    RecordBinaryWriter writer(bytes);
    point.SerializeCompressed(writer);
    RecordBinaryReader reader(bytes);
    read.DeserializeCompressed(reader);

    EXPECT_EQ(bytes.size(), 38u);
    EXPECT_EQ(read.BallPosition, glm::vec3(-2783 / 1024.0f, 1, 0));
    EXPECT_EQ(read.TopCharacterRotation, glm::vec3(0, 181.5f, 0));
}

TEST(JudgeTennisAction, KeepsTheGamesAndShiftsAllItsFrames) {
    JudgeFrameFullScore state;
    state.Score.SetCurrentGames(6, 4);
    state.Score.AdvanceToNextSet();
    JudgeTennisAction serve, read;
    serve.Init(state, {}, /*frameNumber*/ 100, /*seed*/ 5, /*iteration*/ 9, GoalReasonTypes::NetShot, /*goalFrame*/ 95);
    serve.ServeFinalGoalFrame = 160;

    GetFromBytes(read, GetAsBytes(serve));
    read.ShiftFrameNumber(10);
    EXPECT_EQ(read.BeforeNewServeJudgeState.Score, state.Score);
    EXPECT_EQ(std::tuple(read.FrameNumber, read.GoalFrame, read.ServeFinalGoalFrame), std::tuple(90, 85, 150));

    read.ServeFinalGoalFrame = 0;
    read.ShiftFrameNumber(10);
    EXPECT_EQ(read.ServeFinalGoalFrame, 0) << "its point has not ended";
}

TEST(ScoreFullSerializable, SetsThatDoNotPairUpAreRefused) {
    ScoreFullSerializable damaged, read;
    damaged.GameTopPlayerScoreList.clear();
    EXPECT_THROW(GetFromBytes(read, GetAsBytes(damaged)), engine::BadData);
}

}  // namespace
