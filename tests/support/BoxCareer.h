#pragma once

#include <gtest/gtest.h>

#include "backend/requests/IBackend.h"
#include "competition/league/LeagueController.h"
#include "profile/controller/PlayerController.h"
#include "server/store/Store.h"
#include "support/GameRig.h"
#include "support/StartedGame.h"
#include "support/TestServer.h"

/// The real start against the real server, for a named player with a league. Any "out of sync" fails the test.
struct BoxCareer : testing::Test {
    using ErrorCode = Networking::ErrorCode;

    void SetUp() override {
        ASSERT_TRUE(RunStartUp(Rig));
        EditOnServer([](PlayerData& profile) {
            profile.Name = "Tess Tester";
            FinishIntroduction(profile);
            profile.Statistics.TrainingMatchesPlayed = 1;  // else the introduction still lacks its match
            profile.Currency.DailyBonus.NextTimestamp = std::numeric_limits<std::int32_t>::max() * std::int64_t{2000};
        });
    }

    /// Changes the stored profile, and loads the game anew.
    void EditOnServer(const std::function<void(PlayerData&)>& edit) {
        Settle();
        {
            ::Server::Store store(Server.Box().File());
            edit(store.Players.Edit(Profile().ID).Profile);
            store.Commit();
        }
        Reload();
    }

    /// High enough in level for tournaments and clubs, and rich enough for all of them.
    void BecomeAVeteran() {
        EditOnServer([](PlayerData& profile) {
            profile.Currency.SkillPoints = 1500;
            profile.Currency.GoldCoins = 5000;
            profile.Currency.PremiumCoins = 200;
        });
    }

    void Reload() {
        Settle();
        Grid::SEC->ReloadGame();
        ASSERT_TRUE(UntilGameIsLoaded(Rig));
        Grid::LGU->IsLeagueUpdateEnabled = true;
        ASSERT_TRUE(Rig.Until([] { return Grid::LGU->League != nullptr; }));
    }

    /// Until every request is answered and handled.
    void Settle() {
        int quietFrames = 0;
        Rig.Until([&] { return (quietFrames = Grid::Backend->HasRunningRequest() ? 0 : quietFrames + 1) > 4; });
    }

    ErrorCode Finish(const Networking::NetworkTaskPtr<>& task) {
        EXPECT_TRUE(Rig.Until([&] { return task->IsCompleted(); }));
        return task->ErrorCode();
    }

    static PlayerData& Profile() { return *Grid::PLC->PlayerData; }

    GameRig Rig;
    TestServer Server;
};
