#include <gtest/gtest.h>

#include "engine/overlay/Overlay.h"
#include "engine/platform/Screen.h"
#include "engine/ui/controls/Button.h"
#include "engine/ui/controls/InputField.h"
#include "engine/ui/events/EventSystem.h"
#include "support/PictureRig.h"
#include "support/UiRig.h"

namespace engine {
namespace {

/// The overlay without its own panels, so that a test's panel stands at the top left.
void OpenEmptyOverlay() {
    Overlay::Open().TimePanel.SetShown(false);
    Overlay::Open().InputPanel.SetShown(false);
}

/// The first control of that panel, and a place far from it.
constexpr glm::vec2 FirstRow{200, 405}, Beside{700, 100};

constexpr auto FullScreenButton = R"(<Screen><Button name="game" inset="0"/></Screen>)";

/// Without a frame between the move and the press, as a touch pad's tap may come.
void TapAtOnce(UiRig& rig, glm::vec2 place) {
    Input::Inject::MouseMove(place);
    Input::Inject::Mouse(MouseButton::Left, true);
    Input::Inject::Mouse(MouseButton::Left, false);
    rig.Frames(4);
}

TEST(Overlay, TakesThePressesOverItsPanelsAndNoOthersEvenInALockedAndPausedGame) {
    UiRig rig;
    rig.Show(FullScreenButton);
    OpenEmptyOverlay();
    overlay::Button button{"Ours"};
    const OverlayPanel panel("Test", {&button});
    EventLog ours{button.Clicked_E}, games{rig.Get<Button>("game").Clicked_E};
    const Clock::Hold hold = Time().Pause("test");
    rig.Frames(3);

    TapAtOnce(rig, FirstRow);
    EXPECT_EQ(std::pair(ours.Count(), games.Count()), std::pair(1, 0));
    TapAtOnce(rig, Beside);
    EXPECT_EQ(std::pair(ours.Count(), games.Count()), std::pair(1, 1));

    rig.Hit(Overlay::HidingKey);
    TapAtOnce(rig, FirstRow);
    EXPECT_EQ(std::pair(ours.Count(), games.Count()), std::pair(1, 2));
    rig.Hit(Overlay::HidingKey);

    EventSystem::Current().PointerFilter = [](const SceneObject&) { return false; };
    TapAtOnce(rig, FirstRow);
    EXPECT_EQ(ours.Count(), 2);
    button.IsInteractable = false;
    TapAtOnce(rig, FirstRow);
    EXPECT_EQ(ours.Count(), 2);
}

TEST(Overlay, AFieldHasTheKeyboardAloneWhileItEdits) {
    UiRig rig;
    rig.Show(R"(<Screen><InputField name="game" right="0" bottom="0" width="200"/></Screen>)");
    OpenEmptyOverlay();
    overlay::Field field{"Seed"};
    const OverlayPanel panel("Test", {&field});
    EventLog ends{field.EditingEnded_E};
    rig.Tap("game");
    rig.Type("a");

    TapAtOnce(rig, FirstRow);
    rig.Type("42");
    rig.Hit(Key::Backspace);
    Input::Inject::Key(Key::W, true);
    rig.Frames(1);
    EXPECT_FALSE(Input::KeyHeld(Key::W));

    rig.Hit(Key::Return);
    rig.Frames(2);
    ASSERT_EQ(ends.Count(), 1);
    EXPECT_EQ(ends.Last(), "4");
    EXPECT_EQ(rig.Get<InputField>("game").Get(), "a");
    EXPECT_TRUE(Input::KeyHeld(Key::W));
}

TEST(Overlay, AHandlerMayDestroyItsPanelAndThrow) {
    UiRig rig;
    OpenEmptyOverlay();
    overlay::Button button{"Close"};
    std::optional<OverlayPanel> panel(std::in_place, "Test", std::vector<overlay::Control>{&button});
    const Connection closing = button.Clicked_E.Connect([&] {
        panel.reset();
        throw Exception("broken handler");
    });
    rig.Frames(3);

    TapAtOnce(rig, FirstRow);
    EXPECT_EQ(rig.CountLogged("broken handler"), 1);
    EXPECT_FALSE(Input::IsMouseCaptured());
}

TEST(Overlay, IsDrawnAtTheTopLeft) {
    PictureRig rig;
    const Bitmap plain = rig.Take();
    Overlay::Open();
    rig.Frames(2);
    const Bitmap picture = rig.Take();

    EXPECT_NE(picture.Pixel(200, 700), plain.Pixel(200, 700));
    EXPECT_EQ(picture.Pixel(200, 20), plain.Pixel(200, 20));
    EXPECT_EQ(picture.Pixel(1000, 700), plain.Pixel(1000, 700));
}

}  // namespace
}  // namespace engine
