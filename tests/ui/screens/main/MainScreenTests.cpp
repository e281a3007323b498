#include "ui/screens/main/MainScreen.h"

#include "data/catalogue/GameConfig.h"
#include "data/rules/NewMarks.h"
#include "engine/ui/CanvasGroup.h"
#include "presentation/quality/GraphicsController.h"
#include "support/CareerRig.h"
#include "ui/framework/windows/UIManager.h"
#include "ui/menus/badges/UIBadgeBehaviour.h"
#include "ui/screens/main/MainMenuToggle.h"
#include "ui/screens/main/ProfileCounters.h"

namespace {

bool IsMenuOpen() {
    return Screens::MainScreen::Current()->IsMenuOpened();
}

const engine::Toggle& ToggleOf(WindowType type) {
    return Screens::MainScreen::Current()->FindMenuToggle(type)->Toggle();
}

TEST(MainScreen, AMenuThatThePlayerOpenedStaysAfterItsWindowButEscapeHidesBoth) {
    CareerRig rig;
    rig.Run("click LeagueBoard\nwait window = LeagueUI");
    EXPECT_TRUE(IsMenuOpen());
    EXPECT_TRUE(ToggleOf(WindowType::league).IsOn());
    rig.Run("key Escape\nexpect window = none");
    EXPECT_FALSE(IsMenuOpen());
    EXPECT_FALSE(ToggleOf(WindowType::league).IsOn());

    rig.Run("click _menuButton\nclick _mainMenu/League\nexpect gone _budgetHost\npad B\nwait shown _budgetHost");
    EXPECT_TRUE(IsMenuOpen());
    rig.Run("click _mainMenu/League\nwait window = LeagueUI\nkey Escape\nwait window = none");
    EXPECT_FALSE(IsMenuOpen());
}

TEST(MainScreen, OneMenuWindowTakesThePlaceOfAnother) {
    CareerRig rig;
    rig.Run("click _menuButton\nclick _mainMenu/QuickMatch\nclick _mainMenu/League\nexpect gone QuickMatchWindow");
    EXPECT_FALSE(ToggleOf(WindowType::QuickMatch).IsOn());
    EXPECT_TRUE(ToggleOf(WindowType::league).IsOn());

    rig.Run("pad RightTrigger\nwait window = QuickMatchWindow\nexpect gone LeagueUI");
}

TEST(MainScreen, AnEntryThatADockedWindowCutsThroughIsLeftOut) {
    CareerRig rig;
    const auto isShown = [](WindowType type) {
        return ToggleOf(type).Object().Get<engine::CanvasGroup>()->Opacity == 1;
    };
    rig.Run("click _menuButton\nclick _mainMenu/QuickMatch\nwait window = QuickMatchWindow\nwait 0.5");
    EXPECT_TRUE(isShown(WindowType::coach) && !isShown(WindowType::club));
    rig.Run("key Escape\nwait window = none\nwait 0.2");
    EXPECT_TRUE(isShown(WindowType::club));
}

TEST(MainScreen, AWindowThatRefusesToCloseKeepsItsToggle) {
    CareerRig rig;
    rig.Run("click _menuButton\nclick _mainMenu/QuickMatch");
    const engine::Connection refusal = MainMenuToggle::ActiveWindow->Closing.Connect(
        [](UI::WindowClosingEventArgs& closing) { closing.Cancel = true; });

    rig.Run("click _mainMenu/League\nclick _mainMenu/QuickMatch\nexpect window = QuickMatchWindow");
    EXPECT_TRUE(ToggleOf(WindowType::QuickMatch).IsOn());
    EXPECT_FALSE(ToggleOf(WindowType::league).IsOn());
}

TEST(MainScreen, TheWarningOfAWeakBatteryComesBeforeTheDailyReward) {
    CareerRig rig;
    rig.Profile().Currency.DailyBonus.NextTimestamp = 0;
    Grid::GraphicsController->IsDisplayLowBatteryNotification = true;
    ASSERT_TRUE(Grid::PLC->IsDailyRewardAwailable());
    rig.Run("wait window = MessageBox");
}

TEST(MainScreen, ARacketThatIsNewCountsOnlyOnceItIsUnlocked) {
    using UI::Badges::BadgeKind;
    const auto count = [] { return UI::Badges::UIBadgeBehaviour::GetBadgeNumber(BadgeKind::EquipmentTab); };
    CareerRig rig;
    const int before = count();

    PlayerDataUtility::MarkAsNew(rig.Profile(), GameConfig::RacquetList().back());
    EXPECT_EQ(count(), before);
    PlayerDataUtility::MarkAsNew(rig.Profile(), GameConfig::RacquetList().front());
    EXPECT_EQ(count(), before + 1);
}

TEST(PlayerLevelView, TheBarRunsFromOneLevelToTheNextAndIsFullAtTheLast) {
    EXPECT_FLOAT_EQ(UI::PlayerLevelView::ProgressOf(/*level*/ 2, /*experience*/ 10), 0);
    EXPECT_FLOAT_EQ(UI::PlayerLevelView::ProgressOf(2, 25), 0.75f);
    EXPECT_FLOAT_EQ(UI::PlayerLevelView::ProgressOf(40, 7800), 1);
}

}  // namespace
