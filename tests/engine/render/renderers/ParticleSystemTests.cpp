#include "engine/render/renderers/ParticleSystem.h"

#include <gtest/gtest.h>

#include "support/PictureRig.h"

TEST(ParticleSystem, StoppingLetsTheLivingFadeWhereTheyAreWhateverBecomesOfTheParent) {
    engine::TestRig rig;
    engine::SceneObject& runner = rig.Create("Runner");
    auto& dust = rig.Create("Dust", &runner).Add<engine::ParticleSystem>();
    dust.Settings = {.Rate = 100, .Speed = {0, 0}, .Seconds = {1, 1}};

    dust.Play();
    rig.Frames(10);
    dust.Stop();
    dust.Object().SetParent(nullptr);
    dust.Transform().SetPosition({5, 0, 0});
    {
        const engine::Clock::Hold pause = engine::Time().Pause("Test");
        rig.Frames(100);
    }
    rig.Frames(10);

    ASSERT_NEAR(dust.Particles().size(), 20, 1);
    EXPECT_EQ(dust.Particles().back().Position, glm::vec3(0));
    rig.Frames(45);
    EXPECT_TRUE(dust.Particles().empty());
}

TEST(ParticleSystem, AParticleIsADiscOfItsColourUntilItsTimeIsUp) {
    PictureRig rig;
    const glm::vec3 place{0, 2, -8};
    auto& sparks = rig.Create("Sparks").Add<engine::ParticleSystem>();
    sparks.Transform().SetPosition(place);
    sparks.Settings = {.Burst = 1,
                       .Speed = {0, 0},
                       .StartSize = 2,
                       .EndSize = 2,
                       .StartColor = engine::Color::Red,
                       .EndColor = engine::Color::Red};
    const auto isRed = [](engine::Color32 pixel) { return pixel.r > 240 && pixel.g < 30; };

    sparks.Play();
    sparks.Play();
    EXPECT_EQ(sparks.Particles().size(), 1);

    const engine::Bitmap picture = rig.Take();
    EXPECT_TRUE(isRed(rig.Seen(picture, place)));
    EXPECT_FALSE(isRed(rig.Seen(picture, place + glm::vec3(0.75f, 0.75f, 0))));

    rig.Tick(0.3), rig.Tick(0.3), rig.Tick(0.3), rig.Tick(0.3);
    EXPECT_EQ(CountPixels(rig.Take(), isRed), 0);
}
