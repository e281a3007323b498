#include "match/character/model/RacketView.h"

#include "Dressing.h"
#include "engine/render/Camera.h"
#include "engine/render/renderers/TrailRenderer.h"
#include "match/character/model/Racket.h"

namespace {

struct RacketViewTest : testing::Test {
    GameRig rig;
    engine::Camera& camera = rig.Create("Camera").Add<engine::Camera>();
    Racket& racket = engine::Instantiate<Racket>(CharacterEquipment::GetRacquetPref(0));
    engine::TrailRenderer& arc = *racket.Object().GetInChildren<engine::TrailRenderer>(/*includeInactive*/ true);

    /// Moves it by so many metres in one frame, and tells whether an arc is seen.
    bool ShowsArcAfter(float way) {
        racket.Transform().SetPosition(racket.Transform().Position() + engine::Direction::Right * way);
        rig.Tick(engine::Clock::Step);
        return arc.IsEnabled();
    }
};

TEST_F(RacketViewTest, ASmallRacketIsDrawnLargerButMeetsTheBallWhereItDid) {
    camera.FieldOfView = 25;
    const glm::vec3 center = racket.RacketCenter();
    const auto scaleAt = [&](float distance) {
        camera.Transform().SetPosition({0, 0, -distance});
        rig.Tick(engine::Clock::Step);
        return racket.Transform().Shown().Scale.x;
    };
    EXPECT_FLOAT_EQ(scaleAt(10), 1);
    EXPECT_GT(scaleAt(46), 1.1f);
    EXPECT_EQ(racket.RacketCenter(), center);
    EXPECT_FLOAT_EQ(scaleAt(10), 1);
}

TEST_F(RacketViewTest, AnArcFollowsASwingButNeitherARunNorAJump) {
    const float run = 7 * engine::Clock::Step, swing = 20 * engine::Clock::Step;
    ShowsArcAfter(0);
    EXPECT_FALSE(ShowsArcAfter(run));
    EXPECT_TRUE(ShowsArcAfter(swing));
    EXPECT_FALSE(ShowsArcAfter(5));
    EXPECT_FALSE(ShowsArcAfter(0));
}

}  // namespace
