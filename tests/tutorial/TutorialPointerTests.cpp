#include <gtest/gtest.h>

#include "core/session/Grid.h"
#include "core/session/StartScene.h"
#include "engine/math/Math.h"
#include "engine/platform/Screen.h"
#include "engine/scene/Scene.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/files/Template.h"
#include "match/physics/court/Area.h"
#include "support/GameRig.h"
#include "tutorial/PixelMaskUtility.h"
#include "tutorial/TutorialPointer.h"

namespace {

TEST(TutorialPointer, StaysOnTheScreenAndItsBubbleWithIt) {
    const glm::vec2 screen(1280, 720);
    EXPECT_EQ(TutorialPointer::RestrictToScreen(screen * glm::vec2(0.005f, 0.02f), screen), glm::vec2(20, 50));
    EXPECT_EQ(TutorialPointer::RestrictToScreen({1275, 730}, screen), glm::vec2(1260, 720));
    EXPECT_EQ(TutorialPointer::RestrictToScreen({300, 200}, screen), glm::vec2(300, 200));

    GameRig rig;
    LoadStartScene();
    auto& pointer = engine::Template::Load("Tutorial/TutorialPointer").Instantiate<TutorialPointer>();
    pointer.PointTo(glm::vec2(400, 5));
    pointer.SetHintText(std::string("Here"), /*offset*/ {60, -30}, /*pivot*/ {0, 0.5f}, /*displayPointer*/ true);
    rig.Frames(2);
    const auto& bubble = *engine::Ref(pointer.Object().FindChild("_hintObject"))->Get<engine::RectTransform>();
    EXPECT_NEAR(bubble.ScreenRect().Min().y, 16 * engine::Screen::Size().y / engine::Canvas::Height, 0.1f);

    pointer.Hide();
    EXPECT_FALSE(pointer.IsVisible());
}

TEST(TutorialPointer, VeilsAllButThePartOfTheInterfaceThatItPointsAt) {
    GameRig rig;
    LoadStartScene();
    auto& pointer = engine::Template::Load("Tutorial/TutorialPointer").Instantiate<TutorialPointer>();
    engine::SceneObject& screen =
        engine::Template::FromText(R"(<Screen><Panel name="Play" left="100" bottom="40" size="80 30"/></Screen>)")
            .Instantiate();
    auto& target = *engine::Ref(screen.FindChild("Play"))->Get<engine::RectTransform>();
    const engine::Ref frame = pointer.Object().FindChild("_targetFrame");

    pointer.PointTo(target);
    rig.Frames(2);
    ASSERT_TRUE(frame->IsActiveInHierarchy());
    const engine::Rect framed = frame->Get<engine::RectTransform>()->ScreenRect(), shown = target.ScreenRect();
    EXPECT_NEAR(glm::distance(framed.Center(), shown.Center()), 0, 0.01f);
    EXPECT_NEAR(glm::distance(framed.Size(), shown.Size()), 0, 0.01f);

    target.Object().SetActive(false);
    rig.Frames(2);
    EXPECT_FALSE(frame->IsActiveInHierarchy()) << "It is gone, and a veil without a hole would remain.";
    target.Object().SetActive(true);
    pointer.PointTo(glm::vec2(400, 200));
    rig.Frames(2);
    EXPECT_FALSE(frame->IsActiveInHierarchy());
}

TEST(PixelMaskUtility, WidensAnAreaByItsBorderOnEachSide) {
    GameRig rig;
    const Area& ownHalf = Area::CreateBox(rig.Create("Areas"), "Own half", {-4.1f, -11.9f}, {4.1f, 0});
    const RectBorder border{.Left = 4.5f, .Right = 4.5f, .Top = 0, .Bottom = 3.3f};
    const struct {
        glm::vec3 position;
        bool isIn;
    } cases[] = {
        {{8.5f, 0, -5}, true},  {{8.7f, 0, -5}, false},  {{-8.5f, 0, -5}, true}, {{-8.7f, 0, -5}, false},
        {{0, 0, -15.1f}, true}, {{0, 0, -15.3f}, false}, {{0, 0, -0.1f}, true},  {{0, 0, 0.5f}, false},
    };
    for (const auto& c : cases) {
        EXPECT_EQ(PixelMaskUtility::IsPointInArea(ownHalf, c.position, border), c.isIn)
            << c.position.x << ", " << c.position.z;
    }
}

}  // namespace
