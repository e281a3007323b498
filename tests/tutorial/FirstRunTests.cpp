#include <gtest/gtest.h>

#include "engine/platform/Screen.h"
#include "support/PlayerRig.h"
#include "tutorial/TutorialManager.h"

namespace {

using enum TutorialStepId;

TEST(FirstRun, ThePlayerMayPullTheGamepadOutAndResizeTheWindowAtEveryStep) {
    PlayerRig rig;
    rig.Player.Start();
    const glm::ivec2 sizes[] = {{1024, 768}, {1600, 720}, {1280, 720}};
    int count = 0;
    for (const TutorialStepId step :
         {SelectLanguage, ChooseName, CustomizationSelectPlayer, CustomizationSelectAppearance, CustomizationChooseSkin,
          CustomizationSelectStyle, CustomizationChooseStyle, CustomizationClosePlayerWindow, CustomizationOpenMenu,
          CustomizationSelectClub, CustomizationChooseClub, CareerIntro, TrainingSelectCoach, TrainingClickStart}) {
        SCOPED_TRACE(engine::EnumName(step));
        const auto has = [&](bool isClosed) {
            const TutorialManager* manager = TutorialManager::Instance.Get();
            return manager && (manager->IsStepComplete(step) || (!isClosed && manager->IsStepOpened(step)));
        };
        rig.Player.Follow(PlayerHand::Pad, {"the step", [&] { return has(/*isClosed*/ false); }});
        rig.Player.Hands().SetPadAttached(false);
        engine::Screen::SetSize(sizes[count++ % std::size(sizes)]);
        rig.Player.Wait(0.5f);
        rig.Player.Follow(PlayerHand::Swipe, {"its end", [&] { return has(/*isClosed*/ true); }});
    }
    rig.Run("wait screen = PreMatchScreen within 30");
}

}  // namespace
