#pragma once

#include <gtest/gtest.h>

#include "backend/requests/IBackend.h"
#include "competition/league/LeagueController.h"
#include "core/session/Grid.h"
#include "core/session/SessionController.h"
#include "devtools/player/Nodes.h"
#include "profile/controller/PlayerController.h"
#include "support/PlayerRig.h"
#include "ui/framework/blocking/FullScreenBlocker.h"

/// The scripted player on the bare main screen of a new career, with a name and a league.
class CareerRig : public PlayerRig {
public:
    CareerRig() {
        StartCareer();
        WaitInClub();
    }

    static PlayerData& Profile() { return *Grid::PLC->PlayerData; }
    static bool IsShown(std::string_view node) { return !Nodes::FindAll(node).empty(); }

    /// Until nothing is under way any more; what has opened meanwhile is answered.
    void WaitInClub() {
        Player.Wait({"the club is quiet",
                     [] {
                         return Grid::SEC && Grid::SEC->IsGameLoaded() && Grid::LGU->League &&
                                !UI::FullScreenBlocker::IsActive() && !Grid::Backend->HasRunningRequest();
                     }},
                    30);
        Run("wait 1\nhome");
    }

    /// Changes the stored profile, and starts the program anew.
    void EditOnServer(const std::function<void(PlayerData&)>& edit) {
        GameServer().EditProfile(Profile().ID, edit);
        Player.Restart();
        WaitInClub();
    }
};
