#include <gtest/gtest.h>

#include <set>

#include "core/session/Grid.h"
#include "engine/render/renderers/MeshRenderer.h"
#include "match/physics/court/CourtAreaHighlightController.h"
#include "match/physics/court/CourtAreas.h"
#include "match/physics/court/CourtSurroundings.h"
#include "match/referee/Judge.h"
#include "presentation/club/EnviromentController.h"
#include "support/Sides.h"
#include "support/TestCourt.h"
#include "support/TestMatch.h"
#include "support/VectorMatchers.h"

namespace {

TEST(CourtAreas, ServersStandDiagonallyAcrossFromTheirBoxAndReceiver) {
    const TestCourt rig;
    const CourtAreas& c = rig.Court();
    const struct {
        engine::Transform *server, *aim, *receiver;
        Area *box, *receiverRoom;
        glm::vec2 direction;
    } serves[] = {
        {c.BottomRightServeStartPoint,
         c.TopLEftServePoint,
         c.TopSideStartPointLeft,
         c.TopLeftArea,
         c.TopLeftServeMoveArea,
         {-1, 1}},
        {c.BottomLeftServeStartPoint,
         c.TopRightServePoint,
         c.TopSideStartPointRight,
         c.TopRightArea,
         c.TopRightServeMoveArea,
         {1, 1}},
        {c.TopLeftServeStartPoint,
         c.BottomRightServePoint,
         c.BottomSideStartPointRight,
         c.BottomRightArea,
         c.BottomRightServeMoveArea,
         {1, -1}},
        {c.TopRightServeStartPoint,
         c.BottomLeftServePoint,
         c.BottomSideStartPointLeft,
         c.BottomLeftArea,
         c.BottomLeftServeMoveArea,
         {-1, -1}},
    };
    for (const auto& serve : serves) {
        SCOPED_TRACE(serve.server->Object().Name);
        const glm::vec3 towards(serve.direction.x, 0, serve.direction.y);
        EXPECT_THAT(serve.server->Position(), IsNear(towards * glm::vec3(-0.9f, 0, -12.1f)));
        EXPECT_THAT(serve.box->GetAreaBoxCenterPoint(), IsNear(towards * glm::vec3(4.115f, 0, 6.4f) / 2.0f));
        EXPECT_TRUE(serve.box->Contains(serve.aim->Position()));
        EXPECT_TRUE(serve.receiverRoom->Contains(serve.receiver->Position()));
        EXPECT_GT(serve.server->Forward().z * towards.z, 0.99f);
    }
}

TEST(CourtAreas, EdgesBelongToTheBottomSideAndToTheGame) {
    const TestCourt rig;
    const CourtAreas& court = rig.Court();
    EXPECT_EQ(court.GetPointCourtSide({1, 0, 0}), Bottom);
    EXPECT_EQ(court.GetPointCourtSide({1, 0, 0.001f}), Top);
    EXPECT_TRUE(court.IsPositionInGameArea({-10, 30, 21}));
    EXPECT_FALSE(court.IsPositionInGameArea({0, 0, 21.001f}));
    EXPECT_THAT(court.ProjectPointToOtherCourtSide({1, 2, 3}), IsNear(1, 2, -3));
    EXPECT_FALSE(court.NormalizePosition(std::nullopt));
}

TEST(CourtAreas, RandomHitPositionsAreTheMarkersOfTheOtherHalf) {
    const TestCourt rig;
    for (const PlayerCourtSides side : {Bottom, Top}) {
        for (const auto& [kind, markers] :
             {std::pair{HitPoint::HitPoints::ServePoint, 2u}, std::pair{HitPoint::HitPoints::ReturnPoint, 3u}}) {
            std::set<float> seen;
            for (int i = 0; i < 50; ++i) {
                const glm::vec3 position = rig.Court().GetRandomHitPosition(side, kind);
                EXPECT_NE(rig.Court().GetPointCourtSide(position), side);
                seen.insert(position.x);
            }
            EXPECT_EQ(seen.size(), markers);
        }
    }
}

TEST(CourtAreas, AClubsFileMovesOnlyWhatItNames) {
    const TestCourt rig(ClubTypes::Italy);
    const CourtSurroundings usual;
    EXPECT_NE(rig.Court().ClubMemberPoint_3->Position(), usual.ClubMemberPoint_3.Position);
    EXPECT_EQ(rig.Court().TopSideBanchPoint->Position(), usual.TopSideBanchPoint.Position);
}

TEST(CourtAreas, TheModifiableAreaCanBecomeAStripAlongTheFarBaseline) {
    const TestCourt rig;
    Area& area = *rig.Court().ModifiableArea;
    area.ModifyAreaAsTopAreaFullCourtWidthPart(2);
    EXPECT_THAT(area.BottomLeftPos(), IsNear(-4.115f, 0, 9.89f));
    EXPECT_THAT(area.TopRightPos(), IsNear(4.115f, 0, 11.89f));
}

class HighlightTest : public testing::Test {
protected:
    TestCourt rig;
    CourtAreaHighlightController& highlight = *rig.Court().AreaHighlightController;
    engine::MeshRenderer& outline = *highlight.Object().Get<engine::MeshRenderer>();
};

TEST_F(HighlightTest, TheOutlineIsBrightOnTheBoxAndClearBesideIt) {
    EXPECT_FALSE(outline.IsEnabled());
    highlight.HiglightBoxArea(*rig.Court().TopRightArea);
    highlight.SetCustomColor(engine::Color::Red.WithAlpha(0.3f));

    const engine::MeshData& mesh = outline.SharedMesh()->Data();
    EXPECT_THAT(highlight.Transform().TransformPoint(mesh.Positions[0]), IsNear(0, 0.005f, 6.4f));
    EXPECT_THAT(highlight.Transform().TransformPoint(mesh.Positions[6]), IsNear(4.215f, 0.005f, -0.1f));
    EXPECT_THAT(highlight.Transform().TransformPoint(mesh.Positions[11]), IsNear(0.1f, 0.005f, 0.1f));
    EXPECT_EQ(mesh.Colors[3], (engine::Color32{255, 0, 0, 255}));
    EXPECT_EQ(mesh.Colors[4], (engine::Color32{255, 0, 0, 0}));
}

TEST_F(HighlightTest, ANewHighlightCallsOffADelayedHide) {
    highlight.HiglightBoxArea(*rig.Court().TopArea);
    highlight.StopHighlightningWithdDelay(0.5f);
    rig.Steps(20);
    EXPECT_TRUE(outline.IsEnabled());
    rig.Steps(10);
    EXPECT_FALSE(outline.IsEnabled());

    highlight.StopHighlightningWithdDelay(0.5f);
    highlight.HiglightBoxArea(*rig.Court().TopArea);
    rig.Steps(50);
    EXPECT_TRUE(outline.IsEnabled());
}

TEST(Highlight, GoesOutWhenTheMatchEnds) {
    const TestMatch match;
    const CourtAreas& court = Grid::ENV->CourtAreas();
    court.AreaHighlightController->HiglightBoxArea(*court.TopArea);
    const auto& outline = *court.AreaHighlightController->Object().Get<engine::MeshRenderer>();
    EXPECT_TRUE(outline.IsEnabled());

    Grid::JDG->EndMatch(Bottom);
    EXPECT_FALSE(outline.IsEnabled());
}

}  // namespace
