#include <gtest/gtest.h>

#include "core/session/StartScene.h"
#include "engine/storage/Resources.h"
#include "presentation/quality/GraphicsController.h"
#include "support/UiRig.h"
#include "ui/framework/settings/UISettings.h"
#include "ui/screens/quality/QualitySettingsController.h"
#include "ui/screens/quality/ViewFpsUI.h"

TEST(ViewFpsUI, IsForTestersMakesRoomAndGoesWithALongHold) {
    UiRig rig;
    LoadStartScene();
    rig.Show(*engine::Resources::Load<std::string>("ui/Fixtures/FrameRate"));
    const engine::SceneObject& label = rig.Object("_fpsObject");
    EXPECT_FALSE(label.IsActive());

    UI::UISettings::ShowFPSCounterOnProdServer = ViewFpsUI::IsVisibilityDirty = true;
    ViewFpsUI::MoveRight();
    rig.Frames(30);
    EXPECT_EQ(rig.Get<engine::Text>("_fpsText").Get(), "50");
    EXPECT_EQ(rig.Get<engine::RectTransform>("_fpsObject").ScreenRect().Center(), glm::vec2(110, 21));

    for (const auto& [frames, staysShown] : {std::pair(140, true), std::pair(160, false), std::pair(160, true)}) {
        rig.Press({20, 20});
        rig.Frames(frames);
        rig.Release();
        rig.Frames(30);
        EXPECT_EQ(label.IsActive(), staysShown);
    }
}

TEST(QualitySettingsController, AChosenLevelEndsTheAutomaticModeAndIsShownAgain) {
    UiRig rig;
    constexpr const char* layout = R"(
        <Screen><Box name="Setting" class="QualitySettingsController">
          <Dropdown name="levelDropdown" options="Low|Medium|High|Auto" change="SetQuality"/>
        </Box></Screen>)";
    rig.Show(layout);
    auto& dropdown = rig.Get<engine::Dropdown>("levelDropdown");
    EXPECT_EQ(dropdown.Index(), 3);

    dropdown.Set(1);
    EXPECT_EQ(GraphicsController::GetGraphicsQualitySettingsLog(), "Medium:Medium_M");
    rig.Object("Setting").SetActive(false);
    dropdown.Set(0, /*notify*/ false);
    rig.Object("Setting").SetActive(true);
    EXPECT_EQ(dropdown.Index(), 1);

    dropdown.Set(3);
    EXPECT_EQ(GraphicsController::GetGraphicsQualitySettingsLog(), "Medium:Medium");
}
