#include <gtest/gtest.h>

#include "engine/render/RenderTarget.h"
#include "support/PictureRig.h"

using namespace engine;

TEST(Camera, PointsOfTheCourtAppearWhereThePlayerExpectsThem) {
    const Placement behindTheBaseline{{0, 7, -23.8f}, Euler({17, 0, 0})};
    const Placement fromTheSide{{-14, 3.3f, 0}, Euler({0, 90, 0})};
    const struct {
        Placement camera;
        float fieldOfView;
        glm::vec3 point;
        glm::vec2 pixel;
    } cases[] = {{behindTheBaseline, 42, {4.115f, 0, -11.89f}, {927, 136}},
                 {behindTheBaseline, 42, {4.115f, 0, 11.89f}, {747, 457}},
                 {behindTheBaseline, 42, {0, 0, 0}, {640, 370}},
                 {fromTheSide, 67, {0, 0, -11.89f}, {1102, 232}},
                 {fromTheSide, 67, {0, 0, 11.89f}, {178, 232}}};

    TestRig rig;
    Camera& camera = AddMatchCamera(rig);
    for (const auto& c : cases) {
        SCOPED_TRACE(testing::Message() << c.pixel.x << ", " << c.pixel.y);
        camera.Transform().SetLocal(c.camera);
        camera.FieldOfView = c.fieldOfView;

        const glm::vec3 screen = camera.WorldToScreen(c.point);
        EXPECT_LT(glm::distance(glm::vec2(screen), c.pixel), 1);

        const glm::vec4 clip = camera.ViewProjectionMatrix() * glm::vec4(c.point, 1);
        EXPECT_LT(glm::distance((glm::vec2(clip) / clip.w + 1.0f) * glm::vec2(640, 360), c.pixel), 1);
        EXPECT_NEAR(clip.w, screen.z, 1e-4);

        const Ray ray = camera.ScreenPointToRay(screen);
        EXPECT_LT(glm::distance(ray.At(-ray.Origin.y / ray.Direction.y), c.point), 1e-3);
    }
}

TEST(Camera, WhatLiesBehindItHasANegativeDistance) {
    TestRig rig;
    EXPECT_LT(AddMatchCamera(rig).WorldToScreen({0, 7, -30}).z, 0);
}

TEST(Camera, TheMainOneIsEnabledAndDrawsOnTheScreen) {
    TestRig rig;
    EXPECT_EQ(Camera::Main(), nullptr);

    Camera& portrait = AddMatchCamera(rig);
    portrait.Target = std::make_shared<RenderTarget>(RenderTargetFormat{.Size = {128, 256}});
    Camera& match = AddMatchCamera(rig);
    EXPECT_EQ(Camera::Main(), &match);
    EXPECT_EQ(portrait.Aspect(), 0.5f);

    match.SetEnabled(false);
    EXPECT_EQ(Camera::Main(), nullptr);
}

TEST(Camera, WithoutADeviceItsTargetReadsBackInTheBackgroundColour) {
    TestRig rig;
    Camera& camera = AddMatchCamera(rig);
    camera.Target = std::make_shared<RenderTarget>(RenderTargetFormat{.Size = {8, 4}});
    camera.Background = Color::Red;
    camera.Render();

    Graphics::Current().SetTarget(camera.Target.get());
    const Bitmap picture = Graphics::Current().ReadPixels();
    EXPECT_EQ(picture.Width, 8);
    EXPECT_EQ(picture.Pixel(7, 3), (Color32{255, 0, 0}));

    camera.Target.reset();
    EXPECT_EQ(Graphics::Current().Target(), nullptr);
}
