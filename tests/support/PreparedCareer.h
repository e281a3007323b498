#pragma once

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

    void SkipIntroduction() {
        Rig.Run(
            "wait screen = PreMatchScreen within 30\nclick PreMatchScreen/Skip\nwait screen = MatchScreen within 30");
    }
    /// From the last point of a match to the club.
    void ComeHome() {
        Rig.Run(
            "wait shown resultUI/_okButton within 30\nclick resultUI/_okButton\nwait 2\nclick _returnToMyClubView\n"
            "wait screen = MainScreen");
    }

    void ExpectWalletOfServer() { Rig.Run("expect wallet = equal"); }

    static PlayerData& Profile() { return CareerRig::Profile(); }

    CareerRig Rig;
};
