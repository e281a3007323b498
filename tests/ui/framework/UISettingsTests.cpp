#include "ui/framework/settings/UISettings.h"

#include <gtest/gtest.h>

#include "engine/platform/App.h"
#include "engine/storage/Prefs.h"
#include "support/GameRig.h"
#include "support/UiRig.h"
#include "ui/framework/settings/SettingToggles.h"
#include "ui/screens/match/ScoreTextUIController.h"

namespace {

TEST(UISettings, TheFirstStartChoosesTheFrameRateAndLaterOnesKeepWhatIsStored) {
    GameRig rig;
    UI::UISettings::ReadValues();
    EXPECT_EQ(engine::App::TargetFrameRate(), 60);
    EXPECT_EQ(engine::Prefs::GetInt("settings.graphics.targetframerate"), 60);

    for (const int stored : {30, 0}) {
        engine::Prefs::SetInt("settings.graphics.targetframerate", stored);
        UI::UISettings::ReadValues();
        EXPECT_EQ(UI::UISettings::TargetFrameRate(), stored);
    }
}

TEST(UISettings, WhatWasNeverChosenHidesPoorerEquipmentAndShowsNoTips) {
    GameRig rig;
    EXPECT_TRUE(UI::UISettings::HideOutpowerdEquipment());
    EXPECT_FALSE(UI::UISettings::IsLoadingTipEnabled());
    EXPECT_EQ(UI::UISettings::LeaderboradRegionMode(), UI::LeaderboardRegionMode::Global);
    EXPECT_TRUE(UI::UISettings::IsHiddenFeaturesEnabled()) << "no server is remembered yet";
}

TEST(SettingToggle, ShowsItsSwitchOfTheGameAndWorksIt) {
    UiRig ui;
    ScoreTextUIController::IsShowAnnouncements = false;
    ui.Show(R"(<Screen><Toggle name="Announced" class="AnnouncementsDisplayUI"/></Screen>)");
    auto& toggle = ui.Get<engine::Toggle>("Announced");
    EXPECT_FALSE(toggle.IsOn());
    toggle.Set(true);
    EXPECT_TRUE(ScoreTextUIController::IsShowAnnouncements);
}

}  // namespace
