#include <gmock/gmock.h>

#include "engine/render/Material.h"
#include "engine/render/Texture.h"
#include "engine/render/device/Graphics.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Canvases.h"
#include "engine/ui/files/Template.h"
#include "engine/ui/graphics/Panel.h"
#include "support/AllocationCounter.h"
#include "support/UiRig.h"

namespace engine {
namespace {

using testing::ElementsAre;

std::vector<std::string> DrawnNames() {
    std::vector<std::string> names;
    for (const Canvases::Drawn& drawn : Canvases::Current().ListDrawn()) names.push_back(drawn.Object->Name);
    return names;
}

/// Keeps what the graphic beside it has painted.
struct MeshSpy : Component, MeshModifier {
    UiMesh Mesh;
    int Calls = 0;

    void ModifyMesh(UiMesh& mesh) override {
        Mesh = mesh;
        ++Calls;
    }

    float CoveredArea() const {
        float area = 0;
        for (std::size_t i = 0; i < Mesh.Indices.size(); i += 3) {
            const auto corner = [&](int k) { return Mesh.Vertices[Mesh.Indices[i + k]].Position; };
            area += std::abs(glm::determinant(glm::mat2(corner(1) - corner(0), corner(2) - corner(0)))) / 2;
        }
        return area;
    }
};

TEST(Canvases, RootsSortAgainstAllAndOverridesOnlyWithinTheirRoot) {
    UiRig ui;
    ui.Show(R"(<Screen>
                 <Screen order="30"><Panel name="message"/></Screen>
                 <Screen name="shop" order="10">
                   <Panel name="zoomed" class="Canvas" overrides="true" order="99"/>
                   <Panel name="neighbour"/>
                 </Screen>
                 <Screen name="later" order="10"><Panel name="details"/></Screen>
                 <Panel name="screen"/>
               </Screen>)");
    EXPECT_THAT(DrawnNames(), ElementsAre("screen", "neighbour", "zoomed", "details", "message"));

    ui.Object("later").SetSiblingIndex(0);
    ui.Get<Canvas>("zoomed").SetOverridesSorting(false);
    EXPECT_THAT(DrawnNames(), ElementsAre("screen", "details", "zoomed", "neighbour", "message"));

    ui.Get<Canvas>("shop").SetEnabled(false);
    EXPECT_THAT(DrawnNames(), ElementsAre("screen", "details", "message"));
    EXPECT_EQ(ui.Get<Panel>("neighbour").Depth(), -1);
}

TEST(Graphic, ItsColourIsOwnTimesTintTimesGroups) {
    UiRig ui;
    const auto pause = Time().Pause("test");
    ui.Show(R"(<Screen opacity="0.5"><Box opacity="0.5"><Panel name="p" color="255,0,255"/></Box></Screen>)");
    Panel& panel = ui.Get<Panel>("p");

    panel.CrossFade({0.5f, 1, 1, 1}, 0.1f);
    ui.Frames(6);
    EXPECT_EQ(Canvases::Current().ListDrawn().at(0).Color, (Color{0.5f, 0, 1, 0.25f}));
    EXPECT_EQ(panel.OwnColor(), Color::Magenta);

    panel.CrossFadeOpacity(0, 0);
    EXPECT_THAT(DrawnNames(), ElementsAre());
    EXPECT_EQ(panel.Depth(), 0);
}

TEST(Graphic, IsPaintedAgainOnlyWhenItHasChanged) {
    UiRig ui;
    ui.Show(R"(<Screen><Panel name="p" size="100 40"/></Screen>)");
    const MeshSpy& spy = ui.Object("p").Add<MeshSpy>();
    Panel& panel = ui.Get<Panel>("p");
    const auto callsAfterDrawing = [&] {
        Canvases::Current().DrawOverlays();
        return spy.Calls;
    };

    EXPECT_EQ(callsAfterDrawing(), 1);
    panel.Rectangle().SetAnchoredPosition({30, 0});
    panel.CrossFadeOpacity(0.5f, 0);
    EXPECT_EQ(callsAfterDrawing(), 1);
    panel.Rectangle().SetWidth(50);
    EXPECT_EQ(callsAfterDrawing(), 2);
    panel.SetVerticesDirty();
    EXPECT_EQ(callsAfterDrawing(), 3);
}

TEST(Graphic, MaterialModifiersAreAskedInTurnWhenTheMaterialIsDirty) {
    struct Swap : Component, MaterialModifier {
        std::shared_ptr<const Material> Own = std::make_shared<Material>("Interface/Default"), Given;
        std::shared_ptr<const Material> ModifyMaterial(std::shared_ptr<const Material> material) override {
            Given = material;
            return Own;
        }
    };
    UiRig ui;
    ui.Show(R"(<Screen><Panel/><Panel name="p"/></Screen>)");
    Swap& first = ui.Object("p").Add<Swap>();
    const Swap& second = ui.Object("p").Add<Swap>();
    Graphics::Current().Counts = {};
    Canvases::Current().DrawOverlays();
    EXPECT_EQ(second.Given, first.Own);
    EXPECT_EQ(Graphics::Current().Counts.DrawCalls, 2);

    first.SetEnabled(false);
    ui.Get<Panel>("p").SetMaterialDirty();
    Canvases::Current().DrawOverlays();
    EXPECT_EQ(second.Given, nullptr);
}

TEST(Image, IsFilledAlongAnAxisOrRoundItsCentre) {
    const struct {
        FillFrom from;
        float amount;
        Rect bounds;
    } cases[] = {{FillFrom::Left, 0.25f, {0, 0, 25, 100}},
                 {FillFrom::Top, 0.25f, {0, 75, 100, 25}},
                 {FillFrom::Round, 0.25f, {50, 50, 50, 50}},
                 {FillFrom::Round, 0.625f, {0, 0, 100, 100}}};
    UiRig ui;
    ui.Show(R"(<Screen><RawImage name="i" size="100"/></Screen>)");
    const MeshSpy& spy = ui.Object("i").Add<MeshSpy>();
    RawImage& image = ui.Get<RawImage>("i");
    image.SetTexture(Texture::White());

    for (const auto& c : cases) {
        image.SetFillFrom(c.from);
        image.SetFillAmount(c.amount);
        Canvases::Current().DrawOverlays();
        EXPECT_NEAR(spy.CoveredArea(), c.amount * 100 * 100, 1);
        EXPECT_LT(glm::distance(spy.Mesh.Bounds().Center(), c.bounds.Center()), 0.01f);
    }
}

TEST(Canvases, AFullWindowIsOneDrawCallAndAllocatesNothingOnceWarm) {
    UiRig ui;
    Template::Load("Samples/PlayerGear").Instantiate();
    ui.MoveMouse({400, 200});
    const auto frame = [&] {
        ui.Frames(1);
        Graphics::Current().Counts = {};
        Canvases::Current().DrawOverlays();
    };
    for (int i = 0; i < 30; ++i) frame();

    const AllocationCounter allocations;
    frame();
    EXPECT_EQ(allocations.Count(), 0);
    EXPECT_EQ(Graphics::Current().Counts.DrawCalls, 1);
}

}  // namespace
}  // namespace engine
