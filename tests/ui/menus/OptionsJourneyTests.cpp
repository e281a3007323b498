#include "core/text/LocalizationManager.h"
#include "match/input/gestures/Court.h"
#include "presentation/camera/closeup/CameraCloseUpController.h"
#include "support/PreparedCareer.h"
#include "ui/framework/settings/UISettings.h"

namespace {

using OptionsJourney = PreparedCareer;

TEST_F(OptionsJourney, LanguageButtonsSwipesAndCloseUpsAreKept) {
    const float swipe = Court::NormalizedSwipeLengthValue();
    Rig.Run(
        "click _optionsButton\nclick _controlToggle\nclick _swapAgentAndPowerShotButtonsToggle\n"
        "drag _swipeSensitivitySlider/handle 40 0\nclick _languages\nclick _languages/row[2]\n"
        "click _graphicsToggle\nclick _closeupCameraToggle\npad B\nwait window = none");
    const float shorterSwipe = Court::NormalizedSwipeLengthValue();
    const Language language = LocalizationManager::CurrentLanguage();
    EXPECT_LT(shorterSwipe, swipe);
    EXPECT_NE(language, Language::EnglishUS);

    Restart();
    EXPECT_EQ(Court::NormalizedSwipeLengthValue(), shorterSwipe);
    EXPECT_EQ(LocalizationManager::CurrentLanguage(), language);
    EXPECT_TRUE(UI::UISettings::SwapAgentAndPowerShotButtons());
    EXPECT_FALSE(CameraCloseUpController::IsCloseUpCameraEnebled());
}

}  // namespace
