#include <gmock/gmock.h>

#include "engine/overlay/InputPanel.h"
#include "engine/overlay/TimePanel.h"
#include "engine/ui/events/EventSystem.h"
#include "support/UiRig.h"

namespace engine {
namespace {

TEST(TimePanel, OneStepIsOneStepAtAnyFrameRate) {
    for (const double frame : {0.003, 0.02, 0.3}) {
        TestRig rig;
        TimePanel panel;
        for (int step = 1; step <= 3; ++step) {
            panel.SingleStep.Click();
            rig.Frames(20, frame);
            EXPECT_EQ(Time().Steps(), step) << frame;
        }
        panel.Paused.Set(false);
        EXPECT_EQ(Time().Scale(), 1);
    }
}

TEST(TimePanel, LeavesTheSharesOfOthersAlone) {
    TestRig rig;
    Time().SetBase(1.5f);
    {
        TimePanel panel;
        panel.Speed.Set(0.5f);
        EXPECT_EQ(Time().Scale(), 0.75f);

        const Clock::Hold hold = Time().Pause("a window");
        panel.SingleStep.Click();
        rig.Frames(5);
        EXPECT_EQ(Time().Steps(), 0);
    }
    EXPECT_EQ(Time().Scale(), 1.5f);
}

TEST(InputPanel, NamesWhatHoldsTheClockAndWhatHoldsBackTheSelection) {
    UiRig rig;
    rig.Show(R"(<Screen><Button name="game" inset="0"/></Screen>)");
    rig.Tap("game");
    const Clock::Hold hold = Time().Pause("Lesson");
    EventSystem::Current().SelectionFilter = [](const SceneObject&) { return false; };
    const Connection blocker = InputPanel::Explaining_E.Connect(
        [](std::vector<std::string>& lines) { lines.emplace_back("Blocker: Go home"); });

    InputPanel panel;
    panel.Update();
    EXPECT_EQ(panel.Clock.Text, "stands\nLesson");
    EXPECT_THAT(panel.Pointer.Text, testing::HasSubstr("/game"));
    EXPECT_THAT(panel.Selection.Text, testing::HasSubstr("/game\nheld back"));
    EXPECT_EQ(panel.Game.Text, "Blocker: Go home");
}

}  // namespace
}  // namespace engine
