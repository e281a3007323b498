#pragma once

#include "server/store/Store.h"
#include "support/CareerRig.h"
#include "ui/screens/main/MainScreen.h"

/// For tests of windows that the main menu opens: a CareerRig whose career the test has prepared.
struct PreparedCareer : testing::Test {
    void StartWith(const std::function<void(PlayerData&)>& edit) { Rig.EditOnServer(edit); }
    void Restart() {
        Rig.Player.Restart();
        Rig.WaitInClub();
    }

    /// `entry` is that of the main menu.
    void Open(std::string_view entry) {
        if (!Screens::MainScreen::Current()->IsMenuOpened()) Rig.Player.Click("_menuButton");
        Rig.Player.Click("_mainMenu/" + std::string(entry));
        Rig.Run("wait 1");
    }

    void ExpectWalletOfServer() {
        Server::Store store(Rig.GameServer().Box().File());
        const Data::PlayerCurrency& booked = store.Players.Get(Profile().ID).Profile.Currency;
        EXPECT_EQ(Profile().Currency.GoldCoins, booked.GoldCoins);
        EXPECT_EQ(Profile().Currency.PremiumCoins, booked.PremiumCoins);
        EXPECT_EQ(Profile().Currency.SkillPoints, booked.SkillPoints);
    }

    static PlayerData& Profile() { return CareerRig::Profile(); }

    CareerRig Rig;
};
