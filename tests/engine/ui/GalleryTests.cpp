#include <gtest/gtest.h>

#include <random>

#include "engine/platform/Screen.h"
#include "engine/ui/Canvases.h"
#include "engine/ui/controls/ScrollView.h"
#include "engine/ui/controls/Toggle.h"
#include "engine/ui/files/Template.h"
#include "support/UiRig.h"

namespace engine {
namespace {

/// One thing that a restless player might do.
void DoAnything(UiRig& ui, std::mt19937& dice) {
    constexpr Key keys[] = {Key::Up, Key::Down, Key::Left, Key::Right, Key::Return, Key::Escape, Key::Backspace};
    constexpr PadButton buttons[] = {PadButton::Action1, PadButton::Action2, PadButton::DPadDown,
                                     PadButton::RightBumper};
    glm::vec2 point;
    point.x = dice() % Screen::Size().x;
    point.y = dice() % Screen::Size().y;

    switch (dice() % 12) {
        case 0: return ui.Press(point);
        case 1: return ui.Release();
        case 2: return ui.MoveMouse(point);
        case 3: return Input::Inject::Wheel({0, -1});
        case 4: return ui.Hit(keys[dice() % std::size(keys)]);
        case 5: return ui.Hit(buttons[dice() % std::size(buttons)]);
        case 6: return ui.Type("<b>é日س");
        case 7: return Input::Inject::Finger(1, point, dice() % 2);
        case 8: return Screen::SetSize(dice() % 8 ? glm::ivec2(800, 450) : glm::ivec2(point) + 1);
        default: return ui.Tap(point);
    }
}

TEST(Gallery, SurvivesARestlessPlayer) {
    UiRig ui;
    Template::Load("Samples/Gallery").Instantiate();
    std::mt19937 dice(1);
    for (int i = 0; i < 3000; ++i) {
        DoAnything(ui, dice);
        Canvases::Current().DrawOverlays();
    }
    for (const TestRig::LogEntry& entry : ui.LogEntries())
        EXPECT_LT(entry.Level, LogLevel::Warning) << entry.Text << entry.Stack;
}

TEST(Gallery, AGamepadReachesTheEndOfEveryLongPage) {
    UiRig ui;
    Template::Load("Samples/Gallery").Instantiate();
    for (const char* page : {"list", "icons", "states", "sound"}) {
        ui.Get<Toggle>(page).Set(true);
        ui.Get<Toggle>(page).Select();
        const ScrollView& view = *ui.Object("_pages").GetInChildren<ScrollView>();
        for (int i = 0; i < 200; ++i) ui.Hit(PadButton::DPadDown);
        ui.Frames(10);
        EXPECT_NEAR(view.Position().y, 0, 0.01f) << page;
    }
}

}  // namespace
}  // namespace engine
