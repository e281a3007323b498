#include "presentation/scenery/SceneryScripts.h"

#include <gtest/gtest.h>

#include "engine/math/Random.h"
#include "engine/render/Texture.h"
#include "engine/render/files/Gltf.h"
#include "engine/render/renderers/ParticleSystem.h"
#include "presentation/scenery/AnimWiggle.h"
#include "presentation/scenery/FX_FromToLoop.h"
#include "presentation/scenery/FX_YachtLoop.h"
#include "presentation/scenery/GatsbyFireWorks.h"
#include "presentation/scenery/SkylineController.h"
#include "support/TestRig.h"

using namespace engine;

namespace {

GltfExtras Extras(std::string script, std::map<std::string, std::vector<float>, std::less<>> numbers) {
    return {std::move(numbers), {{"script", {std::move(script)}}}};
}

TEST(SceneryScripts, ANodeGetsTheComponentThatItNamesWithItsFields) {
    TestRig rig;
    SceneObject& ferry = rig.Create("Ferry");
    SceneryScripts::AddTo(ferry,
                          Extras("FX_FromToLoop", {{"finishPos", {3, 0, 4}}, {"speed", {2.5f}}, {"PingPong", {0}}}));
    const auto& loop = *ferry.Get<FX_FromToLoop>();
    EXPECT_EQ(loop.finishPos, glm::vec3(3, 0, 4));
    EXPECT_FALSE(loop.PingPong);
    EXPECT_TRUE(loop.lookAt);

    rig.Frames(50);  // 2.5 of the 5 metres
    EXPECT_NEAR(ferry.Transform().Position().z, 2, 0.1f);
    rig.Frames(60);
    EXPECT_LT(ferry.Transform().Position().z, 1) << "It starts again at the beginning.";

    SceneryScripts::AddTo(rig.Create("Rock"), {});
    EXPECT_THROW(SceneryScripts::AddTo(rig.Create("Ghost"), Extras("Haunt", {})), Exception);
}

TEST(SceneryScripts, WhatMovesDoesSoAtTheSamePaceAtEveryFrameRate) {
    const auto travel = [](int framesPerSecond) {
        TestRig rig;
        SceneObject &yacht = rig.Create("Yacht"), &boat = rig.Create("Boat");
        SceneryScripts::AddTo(yacht, Extras("FX_YachtLoop", {{"speed", {0.1f}}, {"startX", {0}}, {"finishX", {500}}}));
        SceneryScripts::AddTo(boat, Extras("AnimWiggle", {{"amplitude", {0, 0, 1}}}));
        rig.Tick(0.1);
        const float start = yacht.Transform().Position().x;
        rig.Frames(2 * framesPerSecond, 1.0 / framesPerSecond);
        return std::pair(yacht.Transform().Position().x - start, boat.Transform().Up().x);
    };
    const auto slow = travel(20), fast = travel(144);
    EXPECT_NEAR(slow.first, 12, 0.1f);
    EXPECT_NEAR(fast.first, slow.first, 0.1f);
    EXPECT_NEAR(fast.second, slow.second, 0.005f);
}

TEST(SceneryScripts, FireworksBurstSeveralTimesAndThenPauseForTheirDelay) {
    TestRig rig;
    SceneObject& place = rig.Create("Fireworks");
    SceneryScripts::AddTo(place, Extras("GatsbyFireWorks", {{"Delay", {20}}, {"color", {1, 0.5f, 0.5f}}}));
    const auto& particles = *place.Get<ParticleSystem>();
    rig.Frames(190, 0.1);
    EXPECT_TRUE(particles.Particles().empty());
    rig.Frames(25, 0.1);
    EXPECT_GT(std::ssize(particles.Particles()), GatsbyFireWorks::Stars.Burst);
    rig.Frames(100, 0.1);
    EXPECT_TRUE(particles.Particles().empty());
}

TEST(SkylineController, StepsThroughPicturesAndObjectsAndShowsJustOne) {
    TestRig rig;
    SceneObject &scenery = rig.Create("Scenery"), &mountains = rig.Create("ClubSkyline", &scenery);
    SkylineController::AddTo(scenery);
    auto& skyline = *scenery.GetInChildren<SkylineController>();
    const auto& picture = *skyline.Object().Get<SpriteRenderer>();

    skyline.SetSkyline(/*previous*/ true);  // beyond the first picture comes the last object
    EXPECT_FALSE(picture.IsEnabled());
    EXPECT_TRUE(mountains.IsActive());
    skyline.SetSkyline(/*previous*/ false);
    EXPECT_TRUE(picture.IsEnabled());
    EXPECT_FALSE(mountains.IsActive());
    EXPECT_EQ(picture.Properties.GetTexture(Material::MainTexture), skyline.Skylines.front().Texture);
}

}  // namespace
