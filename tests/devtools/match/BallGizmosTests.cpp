#include <gtest/gtest.h>

#include "devtools/match/CourtGizmos.h"
#include "devtools/match/CourtSwitcher.h"
#include "devtools/match/GizmoUtil.h"
#include "devtools/match/TrajectoryDispalyer.h"
#include "engine/render/Shapes.h"
#include "engine/render/renderers/Gizmos.h"
#include "engine/render/renderers/MeshRenderer.h"
#include "match/physics/BallMotion.h"
#include "support/PictureRig.h"

using namespace engine;

namespace {

constexpr Color32 Black{0, 0, 0};

class BallGizmos : public testing::Test {
protected:
    BallGizmos() {
        rig.Camera().Background = Color::Black;
        Gizmos::IsShown = true;
    }

    PictureRig rig{QualityLevel::Low, {640, 360}};
};

TEST_F(BallGizmos, ABallLeavesABeadAfterEachStretchOfItsWay) {
    SceneObject& ball = rig.Create("ball");
    ball.Transform().SetPosition({0, 1, -15});
    ball.Add<TrajectoryDispalyer>([](TrajectoryDispalyer& beads) { beads.DistanceBetweenPoints = 1; });
    rig.Frames(1);
    for (const float x : {0.6f, 1.2f, 1.8f, 2.4f}) {
        ball.Transform().SetPosition({x, 1, -15});
        ball.Transform().Snap();
        rig.Frames(1);
    }

    const Bitmap picture = rig.Take();
    for (const float x : {1.2f, 2.4f}) EXPECT_GT(rig.Seen(picture, {x, 1, -15}).r, 100) << x;
    for (const float x : {0.6f, 1.8f}) EXPECT_EQ(rig.Seen(picture, {x, 1, -15}), Black) << x;
}

TEST_F(BallGizmos, TheRippleOfABounceGrowsAndIsGone) {
    constexpr glm::vec3 Bounce{0, 0, -8}, Beside{0.6f, 0, -8};
    rig.Create("ball").Add<TrajectoryDispalyer>();
    rig.Frames(1);

    BallMotion::BallOnGround_E.Raise({Bounce, PlayerCourtSides::TopPlayer});
    EXPECT_EQ(rig.Seen(rig.Take(), Beside), Black);
    rig.Steps(25);
    EXPECT_NE(rig.Seen(rig.Take(), Beside), Black);
    rig.Steps(15);
    EXPECT_EQ(rig.Seen(rig.Take(), Bounce), Black);
}

TEST_F(BallGizmos, ALineIsDrawnWhileItIsEnabled) {
    auto& line = rig.Create("line").Add<LineUtil>();
    line.Init({3, 1, -10}, {3, 1, 0});
    EXPECT_GT(rig.Seen(rig.Take(), {3, 1, -5}).b, 100);

    line.SetEnabled(false);
    EXPECT_EQ(rig.Seen(rig.Take(), {3, 1, -5}), Black);
}

TEST_F(BallGizmos, AShapeMarksItsObjectAndStaysWithItWhenAsked) {
    constexpr glm::vec3 Place{0, 1, -15};
    SceneObject& marked = rig.Create("marked");
    marked.Transform().SetPosition(Place);
    marked.Transform().Snap();
    auto& shape = marked.Add<GizmoUtil>();
    for (const auto type : {GizmoUtil::GizmoTypes::Cube, GizmoUtil::GizmoTypes::Sphere}) {
        shape.Type = type;
        shape.IsHighlighted = false;
        const Color32 plain = rig.Seen(rig.Take(), Place);
        EXPECT_GT(plain.b, plain.r);
        shape.IsHighlighted = true;
        const Color32 highlighted = rig.Seen(rig.Take(), Place);
        EXPECT_GT(highlighted.r, highlighted.b);
    }

    shape.SetEnabled(false);
    EXPECT_EQ(rig.Seen(rig.Take(), Place), Black);
    shape.DisplayGizmoInGameview();
    EXPECT_GT(rig.Seen(rig.Take(), Place).b, 50);
}

TEST(CourtSwitcher, GoesRoundItsMaterials) {
    TestRig rig;
    auto& switcher = rig.Create("switcher").Add<CourtSwitcher>();
    switcher.Materials = {std::make_shared<Material>("Toon/Basic"), std::make_shared<Material>("Scenery/Floor")};
    MeshRenderer& court = MeshRenderer::AddTo(rig.Create("court"), Shapes::GroundQuad(), switcher.Materials[1]);
    switcher.TargetCourtMeshes = {&court};

    for (const int index : {0, 1, 0}) {
        switcher.NextCourt();
        EXPECT_EQ(court.SharedMaterial(), switcher.Materials[index]);
    }
}

}  // namespace
