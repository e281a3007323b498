#include <gtest/gtest.h>

#include "match/physics/BallMotion.h"
#include "match/physics/court/Area.h"
#include "match/physics/court/Line.h"
#include "support/TestRig.h"
#include "support/VectorMatchers.h"

namespace {

using testing::Optional;
using enum Area::AreaBoxPointType;

class AreaTest : public testing::Test {
protected:
    engine::TestRig rig;
    Area& box = Area::CreateBox(rig.Create("Court"), "Box", {0, 0}, {8, 12});
};

TEST_F(AreaTest, ABallWhoseFootprintTouchesALineIsIn) {
    glm::vec3 outside;
    EXPECT_TRUE(box.ContainsInAreaBoxWithBallMargin({4, 0, 12.02f}, &outside));
    EXPECT_THAT(outside, IsNear(0, 0, 0.02f));
    EXPECT_TRUE(box.ContainsInAreaBoxWithBallMargin({-BallMotion::BallFootprintRadius(), 0, 1}));
    EXPECT_FALSE(box.ContainsInAreaBoxWithBallMargin({-0.046f, 0, 1}, &outside));
    EXPECT_THAT(outside, IsNear(-0.046f, 0, 0));
}

TEST_F(AreaTest, ClampsKeepTheHeightAndDifferInWhatAMarginDoes) {
    EXPECT_THAT(box.ClampPositionToAreaBox({-3, 2, 20}), IsNear(0, 2, 12));
    EXPECT_THAT(box.ClampPositionToAreaBox({-3, 2, 20}, 1), IsNear(-1, 2, 13));
    EXPECT_THAT(box.ClampPoint({-3, 2, 20}, 1), IsNear(1, 2, 11));
    EXPECT_EQ(box.ClampMargin(-9), 6);
}

TEST_F(AreaTest, OnlyTheChosenCornersAreRounded) {
    EXPECT_THAT(box.ClampPointWithCornerRadius({-1, 0, -1}, 0.5f, 2, AllCorners), IsNear(0.0858f, 0, 0.0858f, 1e-4f));
    EXPECT_THAT(box.ClampPointWithCornerRadius({9, 0, 13}, 0.5f, 2, TopLeft | TopRight), IsNear(7.914f, 0, 11.914f));
    EXPECT_THAT(box.ClampPointWithCornerRadius({-1, 0, -1}, 0.5f, 2, TopLeft | TopRight), IsNear(-0.5f, 0, -0.5f));
    EXPECT_THAT(box.ClampPointWithCornerRadius({1, 0, 1}, 0.5f, 2, AllCorners), IsNear(1, 0, 1));
}

TEST_F(AreaTest, TheShareOfAShotCircleOutsideGrowsAsItCrossesALine) {
    const struct {
        glm::vec3 center;
        float radius, share;
    } cases[] = {{{4, 0, 6}, 1, 0},  {{0.5f, 0, 6}, 1, 0.1955f}, {{0, 0, 6}, 1, 0.5f},   {{-0.5f, 0, 6}, 1, 0.8045f},
                 {{-2, 0, 6}, 1, 1}, {{8, 0, 12}, 1, 0.75f},     {{4, 0, 6}, 5, 0.1041f}};
    for (const auto& c : cases) {
        const float share = box.CalcIntersectionArea(c.center, c.radius) / (engine::Pi * c.radius * c.radius);
        EXPECT_NEAR(share, c.share, 0.0001) << engine::ToText(c.center);
    }
}

TEST_F(AreaTest, APathFromOutsideHasANearAndAFarCrossingOrNone) {
    const glm::vec3 outside(10, 0, 6), inside(4, 0, 6), beyond(-5, 0, 6);
    EXPECT_THAT(box.GetAreaPointInDirection(inside, beyond, 0.5f), Optional(IsNear(0.5f, 0, 6)));
    EXPECT_THAT(box.GetAreaPointInDirectionWithDistancePriority(outside, beyond, 0, true), Optional(IsNear(8, 0, 6)));
    EXPECT_THAT(box.ClampLine(outside, beyond), IsNear(0, 0, 6));
    EXPECT_FALSE(box.GetAreaPointInDirectionWithDistancePriority(outside, inside, 0, true));
    EXPECT_EQ(box.ClampLine(outside, inside), inside);
    EXPECT_THAT(box.GetAreaPointInProjection_X(inside, outside, 2), IsNear(8, 0, 2));
    EXPECT_THAT(box.GetAreaPointInProjection_X(inside, outside, 20), IsNear(10, 0, 20));
}

TEST_F(AreaTest, AMovedAreaAnswersForItsNewPlace) {
    ASSERT_TRUE(box.Contains({1, 0, 1}));
    box.ModifyArea({10, 0, 10}, TopLeft, {2, 0, 4});
    EXPECT_FALSE(box.Contains({1, 0, 1}));
    EXPECT_TRUE(box.Contains({11, 0, 7}));
    EXPECT_THAT(box.BottomRightPos(), IsNear(12, 0, 6));
    EXPECT_THAT(box.GetAreaBoxPosition(Center), IsNear(11, 0, 8));

    EXPECT_THROW(box.GetAreaBoxPoint(Center), engine::Exception);
    EXPECT_THROW(box.ModifyArea({}, AllCorners, {1, 0, 1}), engine::Exception);
}

TEST(AreaLines, ParallelLinesAndPointsCrossNothing) {
    EXPECT_THAT(Area::LineIntersectionPoint({0, 0}, {1, 1}, {4, 0}, {4, 1}), Optional(IsNear2(4, 4)));
    EXPECT_FALSE(Area::LineIntersectionPoint({0, 0}, {1, 1}, {4, 0}, {5, 1}));
    EXPECT_FALSE(Area::LineSegementsIntersect({0, 0}, {1, 1}, {4, 0}, {4, 9}));
    EXPECT_FALSE(Area::LineSegementsIntersect({0, 0}, {2, 0}, {1, 0}, {3, 0}));
    EXPECT_TRUE(Area::LineSegementsIntersect({0, 0}, {2, 0}, {1, 0}, {3, 0}, /*overlapCounts*/ true));
    EXPECT_EQ(Area::FindLineCircleIntersections(0, 0, 1, {1, 0, 0}, {1, 0, 0}, false), Area::LineCrossings{});
}

TEST_F(AreaTest, AnAnchorLineCatchesPathsAndPositionsBesideIt) {
    const Line& line = Line::Create(box.Object(), "Anchor", {-5, -6}, {5, -6}, 0.5f);
    EXPECT_THAT(line.IsLineIntersected({0, 0, -8}, {2, 0, -4}), Optional(IsNear(1, 0, -6)));
    EXPECT_FALSE(line.IsLineIntersected({0, 0, -8}, {2, 0, -4}, /*onlyFromOver*/ true));
    EXPECT_TRUE(line.IsLineIntersected({2, 0, -4}, {0, 0, -8}, /*onlyFromOver*/ true));

    EXPECT_THAT(line.IsPositionInBuffer({2, 0, -6.4f}), Optional(IsNear(2, 0, -6)));
    for (const glm::vec3& elsewhere : {glm::vec3(2, 0, -6.6f), glm::vec3(5.1f, 0, -6.1f), glm::vec3(2, 0, -6)}) {
        EXPECT_FALSE(line.IsPositionInBuffer(elsewhere));
    }
}

}  // namespace
