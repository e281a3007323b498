#include <gtest/gtest.h>

#include "engine/render/CameraLight.h"
#include "engine/render/Shapes.h"
#include "engine/render/effects/AmbientOcclusion.h"
#include "engine/render/effects/Antialiasing.h"
#include "engine/render/effects/Bloom.h"
#include "engine/render/effects/ContrastEnhance.h"
#include "engine/render/effects/ScreenPass.h"
#include "engine/render/renderers/MeshRenderer.h"
#include "support/PictureRig.h"

using namespace engine;

namespace {

/// A white cube on a white floor, both unlit, before a dark grey.
class ImageChainTest : public testing::Test {
protected:
    ImageChainTest() {
        Rig.Camera().Background = Color::Hex(0x404040);
        Rig.Camera().Transform().SetLocal({{0, 2, -4}, Euler({20, 0, 0})});
        Show(Shapes::GroundQuad(), "Scenery/Baked", {{0, 0, 0}, Euler({0, 10, 0}), glm::vec3(3)});
        Show(Shapes::Cube(), "Scenery/Baked", {{0, 0.5f, 0}});
    }

    MeshRenderer& Show(std::shared_ptr<Mesh> mesh, const char* shader, const Placement& placement) {
        SceneObject& object = Rig.Create(shader);
        object.Transform().SetLocal(placement);
        return MeshRenderer::AddTo(object, std::move(mesh), std::make_shared<Material>(shader));
    }

    template <class Effect> Effect& Add() { return Rig.Camera().Object().Add<Effect>(); }

    int CountRed(int from, int to) {
        return CountPixels(Rig.Take(), [=](Color32 pixel) { return pixel.r >= from && pixel.r <= to; });
    }

    static constexpr int DarkGrey = 0x40;
    PictureRig Rig{QualityLevel::High, {480, 270}};
};

struct BrokenEffect : ImageEffect {
    ImageStep PlaceInChain() const override { return ImageStep::Outline; }
    void Apply(const ImageFrame&) override { throw Exception("broken effect"); }
};

}  // namespace

TEST_F(ImageChainTest, OcclusionDarkensTheFootOfAWallAndNoPlaneWithAndWithoutMultisampling) {
    Add<AmbientOcclusion>();
    for (const int samples : {0, 4}) {
        Quality::Current().SetMultisampling(samples);
        const Bitmap picture = Rig.Take();
        EXPECT_LT(Rig.Seen(picture, {0, 0, -0.5f}).r, 235) << samples;
        EXPECT_GT(Rig.Seen(picture, {-1.1f, 0, -0.8f}).r, 252) << samples;
    }
}

TEST_F(ImageChainTest, BloomSpreadsTheBrightAndContrastDeepensTheDarkBesideIt) {
    Quality::Current().SetMultisampling(0);
    ASSERT_EQ(CountRed(0, DarkGrey - 1) + CountRed(DarkGrey + 1, 254), 0);

    Bloom& bloom = Add<Bloom>();
    EXPECT_GT(CountRed(DarkGrey + 8, 200), 1000);
    EXPECT_EQ(Rig.Take().Pixel(2, 268).r, DarkGrey);

    bloom.SetEnabled(false);
    Add<ContrastEnhance>();
    EXPECT_GT(CountRed(0, DarkGrey - 4), 1000);
    EXPECT_EQ(Rig.Take().Pixel(2, 268).r, DarkGrey);
}

TEST_F(ImageChainTest, AntialiasingTouchesOnlyTheEdges) {
    Quality::Current().SetMultisampling(0);
    Antialiasing& antialiasing = Add<Antialiasing>();
    const int softened = CountRed(DarkGrey + 1, 254);
    EXPECT_GT(softened, 200);
    EXPECT_LT(softened, 2500);

    Add<AmbientOcclusion>();
    const int softenedOrCreased = CountRed(DarkGrey + 1, 254);
    antialiasing.SetEnabled(false);
    EXPECT_GT(softenedOrCreased, CountRed(DarkGrey + 1, 254) + softened / 2);
}

TEST_F(ImageChainTest, AdornmentsAndAntialiasingShareOnePassAndCostNothingWhileTheyAreOff) {
    const auto calls = [&] {
        Rig.Take();
        return Graphics::Current().Counts.DrawCalls;
    };
    const int plain = calls();
    AmbientOcclusion& occlusion = Add<AmbientOcclusion>();
    const int withOcclusion = calls();
    Bloom& bloom = Add<Bloom>();
    const int withBoth = calls();
    Antialiasing& antialiasing = Add<Antialiasing>();
    EXPECT_EQ(calls(), withBoth);
    antialiasing.SetEnabled(false);
    calls();
    const std::size_t targets = TemporaryTarget::PoolSize();
    Rig.Frames(3);
    EXPECT_GT(targets, 0u);
    EXPECT_EQ(TemporaryTarget::PoolSize(), targets);

    occlusion.SetEnabled(false);
    EXPECT_EQ(calls() + withOcclusion, withBoth + plain + 1);  // alone, each would need the shared pass

    bloom.SetEnabled(false);
    EXPECT_EQ(calls(), plain);
    EXPECT_EQ(TemporaryTarget::PoolSize(), 0u);
}

TEST_F(ImageChainTest, AnEffectThatThrowsLeavesThePictureOfTheOthers) {
    Add<Bloom>();
    const Bitmap before = Rig.Take();
    Add<BrokenEffect>();
    Graphics::Current().Clear(Color::Black);

    EXPECT_TRUE(Rig.Take().Bytes == before.Bytes);
    EXPECT_EQ(Rig.CountLogged("broken effect"), 1);
}

TEST_F(ImageChainTest, AStageKeepsItsOwnLightInAnyWeatherAndIsTransparentAround) {
    Show(Shapes::Sphere(), "Toon/Basic", {{0, 0, 2}}).Object().Layer = layer::TrophyStage;
    Camera& stage = Rig.Create("Stage").Add<Camera>();
    stage.LayerMask = layer::Mask(layer::TrophyStage);
    stage.Background = {0, 0, 0, 0};
    stage.Target = std::make_shared<RenderTarget>(RenderTargetFormat{.Size = {64, 64}, .DepthBits = 16});
    stage.Object().Add<CameraLight>().Light = {.ToSun = {0, 0, -1}, .Sun = {1, 0, 0}, .Ambient = {{}, {}, {}}};
    Rig.Create("Fog").Add<Daylight>().Light = {.FogStart = 0, .FogDensity = 5};

    stage.Render();
    Graphics::Current().SetTarget(stage.Target.get());
    const Bitmap picture = Graphics::Current().ReadPixels();
    const Color32 middle = picture.Pixel(32, 32);
    EXPECT_EQ(middle, (Color32{middle.r, 0, 0, 255}));
    EXPECT_GT(middle.r, 220);
    EXPECT_EQ(picture.Pixel(2, 2), (Color32{0, 0, 0, 0}));
}

TEST_F(ImageChainTest, LeavesSwayAtLowQualityToo) {
    Material& leaves = Show(Shapes::Cube(), "Scenery/Leaves", {{1.5f, 1, 1}}).Material();
    leaves.SetFloat("_ColorCheck", 1);
    leaves.SetFloat("_Speed", 20);
    leaves.SetFloat("_Length", 0.3f);
    leaves.SetVector("_Direction", {1, 0, 0, 0});
    Quality::Current().Force(QualityLevel::Low);
    EXPECT_FALSE(Rig.Take().Bytes == Rig.Take().Bytes);
}
