#include "match/input/ShotPoint.h"

#include "engine/formats/Json.h"
#include "support/VectorMatchers.h"

TEST(ShotPoint, OfAllServesOnlyThePerfectSwipeIsASwipe) {
    const auto isSwipe = [](ShotTypes type, TimingState timing) {
        ShotPoint point({}, type);
        point.ShotPointTiming = timing;
        return point.IsSwipeShot();
    };
    EXPECT_FALSE(isSwipe(ShotTypes::Serve, TimingState::Perfect));
    EXPECT_TRUE(isSwipe(ShotTypes::Serve, TimingState::PerfectServeSwipe));
    EXPECT_TRUE(isSwipe(ShotTypes::Lob, TimingState::Late));
    EXPECT_FALSE(isSwipe(ShotTypes::Lob, TimingState::None));
}

TEST(ShotPoint, AStoredPointFollowsTheCourt) {
    ShotPoint point({1, 0, 8}, ShotTypes::Slice, 0.8f, 0.6f);
    point.GetAsExecutedPoint({2, 0, 9}).ShotPointTiming = TimingState::Good;

    const engine::Json file = engine::ToJson(ShotPointSerialazble(point, {1, 0, 1}));
    const ShotPoint read = engine::FromJson<ShotPointSerialazble>(file).GetShotPoint({10, 0, 0});

    EXPECT_THAT(read.PlannedPosition, IsNear(10, 0, 7));
    EXPECT_THAT(read.ActualPosition, IsNear(11, 0, 8));
    EXPECT_EQ(std::tie(read.ShotType, read.Power, read.Precision, read.State),
              std::tie(point.ShotType, point.Power, point.Precision, point.State));
    EXPECT_EQ(read.ShotPointTiming, TimingState::None);
}
