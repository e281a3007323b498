#include <gtest/gtest.h>

#include "core/session/Grid.h"
#include "data/catalogue/GameConfig.h"
#include "data/catalogue/GameData.h"
#include "data/rules/Competitions.h"
#include "profile/controller/PlayerController.h"
#include "server/store/Store.h"
#include "support/PlayerRig.h"
#include "ui/player/equipment/EquipmentTabPage.h"
#include "ui/player/equipment/GearRules.h"
#include "ui/player/window/PlayerWindow.h"

namespace {

using namespace UI::Player;

/// The real program against the real server, worked through its input.
struct PlayerWindowTest : testing::Test {
    void StartWith(const std::function<void(PlayerData&)>& edit) {
        Rig.Run(
            "start\nwait window = PlayerNameWindow within 30\nclick _nameField\ntype Vera\nclick _okButton\n"
            "wait window = DailyRewardWindow\nhome\nwait 1");
        {
            Server::Store store(Rig.GameServer().Box().File());
            edit(store.Players.Edit(Profile().ID).Profile);
            store.Commit();
        }
        Restart();
    }

    void Restart() { Rig.Run("wait 1\nrestart\nwait screen = MainScreen within 30\nwait 3\nhome"); }
    void OpenByMouse() { Rig.Run("click _menuButton\nclick _mainMenu/Player\nwait window = PlayerWindow"); }
    static PlayerData& Profile() { return *Grid::PLC->PlayerData; }

    PlayerRig Rig;
};

TEST_F(PlayerWindowTest, LevelsAreLearnedForTheirPriceAndAResetGivesThePointsBack) {
    StartWith([](PlayerData& profile) {
        profile.Currency.SkillPoints = 5;
        profile.Currency.GoldCoins = 25;
    });
    OpenByMouse();
    Rig.Run(
        "click _plusButton[1]\nclick _plusButton[1]\nclick _plusButton[1]\nclick _minusButton\n"
        "expect text _skillPointsLabel \"3\"\nclick Skills/_applyButton");
    Restart();
    EXPECT_EQ(Grid::PLC->GetSkillValue(SkillPointType::Power), 3);
    EXPECT_EQ(Profile().Currency.SkillPoints, 3);

    OpenByMouse();
    Rig.Run("click _resetSkillsButton\nclick _yesButton\nwait gone _resetSkillsButton");
    Restart();
    EXPECT_EQ(Grid::PLC->GetSkillValue(SkillPointType::Power), 1);
    EXPECT_EQ(Profile().Currency.SkillPoints, 5);
    EXPECT_EQ(Profile().Currency.GoldCoins, 15);
}

TEST_F(PlayerWindowTest, TheGamepadAloneLearnsALevel) {
    StartWith([](PlayerData& profile) { profile.Currency.SkillPoints = 5; });
    Rig.Run(
        "pad A\nwait window = PlayerWindow\nwait 1\npad DPadDown\npad DPadRight\npad DPadRight\npad DPadLeft\n"
        "pad X\nwait 1\npad B\nwait window = none");
    EXPECT_EQ(Profile().Currency.SkillPoints, 4);
}

TEST_F(PlayerWindowTest, ARacketIsBoughtOnlyWithEnoughCoinsAndStaysEquipped) {
    Data::RacketInfo racket;  // a copy, since every start reads the catalogue anew
    const auto listed = [&] { return GameConfig::GetRacket(racket.ID); };
    StartWith([&](PlayerData& profile) {
        racket = *SelectRacketsToShow().at(1);
        profile.Currency.SkillPoints = 200;  // for the level that unlocks it
        profile.Currency.GoldCoins = racket.Price.Value + 7;
    });
    Profile().Currency.GoldCoins -= 8;
    PlayerWindow::Show(*listed());
    Rig.Run("click Rackets/_applyButton\nwait window = NotEnoughCoinsWindow");
    EXPECT_FALSE(IsOwned(*listed()));

    Restart();
    const PlayerWindow& window = PlayerWindow::Show(*listed());
    Rig.Run("click Rackets/_applyButton\nwait text _applyButtonLabel \"In use\"");
    const Data::RacketInfo notListed;
    PlayerWindow::Show(notListed);
    EXPECT_FALSE(window.EquipmentTab().ApplyButton().IsInteractable());

    Restart();
    EXPECT_EQ(Grid::PLC->EquippedRacket(), listed());
    EXPECT_EQ(Profile().Currency.GoldCoins, 7);
}

TEST_F(PlayerWindowTest, AnAchievementThatIsReadyComesFirstAndPaysItsReward) {
    Achievements::Achievement ready;
    StartWith([&](PlayerData& profile) {
        ready = Grid::Data().Achievements.Achievements.at(2);
        PlayerDataUtility::GetAchievementState(profile, ready).Progress = ready.TargetProgress;
        profile.Currency.PremiumCoins = 0;
    });
    OpenByMouse();
    Rig.Run("click _trophiesTabHeader\nclick _rewardPanel[1]\nwait shown _claimedMark");
    Restart();
    EXPECT_TRUE(PlayerDataUtility::GetAchievementState(Profile(), ready).IsRewardClaimed);
    EXPECT_EQ(Profile().Currency.PremiumCoins, ready.Reward.PremiumCoins);
}

}  // namespace
