#pragma once

#include <gtest/gtest.h>

#include "core/session/Grid.h"
#include "profile/controller/PlayerController.h"
#include "server/store/Store.h"
#include "support/PlayerRig.h"
#include "ui/screens/main/MainScreen.h"

/// The real program against the real server, worked through its input, for a named player whose career the test has
/// prepared.
struct PreparedCareer : testing::Test {
    /// Ends on the bare main screen.
    void StartWith(const std::function<void(PlayerData&)>& edit) {
        Rig.StartCareer();
        Rig.Player.Wait(1);
        {
            Server::Store store(Rig.GameServer().Box().File());
            edit(store.Players.Edit(Profile().ID).Profile);
            store.Commit();
        }
        Restart();
    }

    void Restart() { Rig.Run("wait 1\nrestart\nwait screen = MainScreen within 30\nwait 3\nhome"); }
    /// `entry` is that of the main menu.
    void Open(std::string_view entry) {
        if (!Screens::MainScreen::Current()->IsMenuOpened()) Rig.Player.Click("_menuButton");
        Rig.Player.Click("_mainMenu/" + std::string(entry));
        Rig.Run("wait 1");
    }

    static PlayerData& Profile() { return *Grid::PLC->PlayerData; }

    PlayerRig Rig;
};
