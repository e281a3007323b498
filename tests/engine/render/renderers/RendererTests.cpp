#include <gtest/gtest.h>

#include "engine/render/Picture.h"
#include "engine/render/Shapes.h"
#include "engine/render/renderers/SkinnedMeshRenderer.h"
#include "engine/render/renderers/TrailRenderer.h"
#include "support/PictureRig.h"

using namespace engine;

namespace {

struct Witness : MeshRenderer {
    std::vector<std::string>* Drawn = nullptr;

    void Draw(const RenderPass&) override { Drawn->push_back(Object().Name); }
};

/// Falls by 1 m a step and bounces at 40 % of the third.
struct Bouncer : Component {
    void OnStep() override {
        const float time = static_cast<float>(++_steps);
        if (_steps == 3) Transform().PassThrough({2.4f, 0, 0}, 0.4f);
        Transform().SetPosition({time, std::abs(2.4f - time), 0});
    }

    int _steps = 0;
};

}  // namespace

TEST(Renderer, WritingToAMaterialLeavesThoseWhoShareItAlone) {
    TestRig rig;
    const auto shared = std::make_shared<Material>("Toon/Basic");
    shared->SetColor("_Color1", Color::Blue);
    Renderer& first = MeshRenderer::AddTo(rig.Create("first"), Shapes::Cube(), shared);
    Renderer& second = MeshRenderer::AddTo(rig.Create("second"), Shapes::Cube(), shared);

    first.Material().SetColor("_Color2", Color::Red);
    first.Material().SetFloat("_Alpha", 0.5f);
    EXPECT_EQ(first.SharedMaterial()->GetColor("_Color1"), Color::Blue);
    EXPECT_EQ(first.SharedMaterial()->GetColor("_Color2"), Color::Red);
    EXPECT_FALSE(second.SharedMaterial()->Has("_Color2"));
}

TEST(Renderer, OpaqueComesFirstThenSkyMarkersByHeightAndTheTransparentFromFarToNear) {
    TestRig rig;
    AddMatchCamera(rig);
    Picture::Start();
    std::vector<std::string> drawn;
    const auto add = [&](const char* name, const char* shader, glm::vec3 position) -> SceneObject& {
        SceneObject& object = rig.Create(name);
        object.Transform().SetPosition(position);
        Witness& witness = object.Add<Witness>();
        witness.Drawn = &drawn;
        witness.SetSharedMesh(Shapes::GroundQuad());
        witness.SetSharedMaterial(std::make_shared<Material>(shader));
        return object;
    };
    add("near glass", "Effects/Gizmo", {0, 1, -5});
    add("far glass", "Effects/Gizmo", {0, 1, 5});
    add("high marker", "Effects/CourtHighlight", {0, 0.05f, 5});
    add("low marker", "Effects/CourtHighlight", {0, 0.01f, -5});
    add("sky", "Scenery/Sky", {0, 0, -99});
    add("wall", "Scenery/Baked", {});
    add("behind the camera", "Scenery/Baked", {0, 0, -30});
    add("hidden", "Scenery/Baked", {}).Layer = layer::Hidden;
    add("inactive", "Scenery/Baked", {}).SetActive(false);
    Destroy(add("destroyed", "Scenery/Baked", {}));

    rig.Frames(1);
    EXPECT_EQ(drawn, (std::vector<std::string>{"wall", "sky", "low marker", "high marker", "far glass", "near glass"}));
}

TEST(TrailRenderer, ItGoesThroughTheBounceAndIsAsLongAsItsTime) {
    TestRig rig;
    Picture::Start();
    SceneObject& ball = rig.Create("ball");
    ball.Add<Bouncer>();
    TrailRenderer& trail = ball.Add<TrailRenderer>();
    trail.Seconds = 0.05f;

    rig.Steps(4);
    std::vector<float> xs;
    for (const Ribbon::Point& point : trail.Points()) xs.push_back(std::round(point.Position.x * 100) / 100);
    EXPECT_EQ(xs, (std::vector<float>{1.5f, 2, 2.4f, 3, 4}));
    EXPECT_EQ(trail.Points()[2].Position.y, 0);

    const Clock::Hold pause = Time().Pause("test");
    rig.Frames(20);
    EXPECT_EQ(trail.Points().size(), 5u);

    trail.Clear();
    EXPECT_FALSE(trail.Prepare());
}

TEST(TrailRenderer, ACutToACloseUpFindsItAsThinAsItIsToBe) {
    TestRig rig;
    Picture::Start();
    SceneObject& ball = rig.Create("ball");
    TrailRenderer& trail = ball.Add<TrailRenderer>();
    struct Fitting : Component {
        int Order() const override { return order::Projections; }
        void OnLateFrame() override { Object().Get<TrailRenderer>()->Width = 0.01f; }
    };
    rig.Steps(2);
    ball.Add<Fitting>();
    rig.Steps(1);
    EXPECT_LE(trail.Points().back().Width, 0.01f);
}

TEST(TrailRenderer, ItIsNoWiderInThePictureWhereItHasPassedTheLens) {
    TestRig rig;
    Picture::Start();
    rig.Create("camera").Add<Camera>();
    SceneObject& ball = rig.Create("ball");
    ball.Transform().SetPosition({0, 0, 1});
    TrailRenderer& trail = ball.Add<TrailRenderer>();
    rig.Frames(1);
    ball.Transform().SetPosition({0, 0, 20});
    rig.Steps(2);

    const float shownAtHead = trail.Points().back().Width / 20;
    for (const Ribbon::Point& point : trail.Points()) {
        EXPECT_LE(point.Width / point.Position.z, shownAtHead * 1.01f) << point.Position.z;
    }
    EXPECT_LT(trail.Points().front().Width, trail.Width / 100);
}

TEST(SkinnedMeshRenderer, BlendShapeWeightsAreClampedAndUnknownShapesPassedOver) {
    TestRig rig;
    auto& head = rig.Create("head").Add<SkinnedMeshRenderer>();
    head.SetSharedMesh(std::make_shared<Mesh>(MeshData{.BlendShapes = {{"blink"}}}));
    head.SetBlendShapeWeight(0, 118);
    head.SetBlendShapeWeight(1, 50);
    EXPECT_EQ(head.BlendShapeWeight(0), 100);
    EXPECT_EQ(head.BlendShapeWeight(1), 0);
}
