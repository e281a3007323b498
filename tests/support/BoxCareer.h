#pragma once

#include "competition/league/LeagueController.h"
#include "support/CareerTest.h"
#include "support/StartedGame.h"
#include "support/TestServer.h"

/// The real start against the real server, for a named player with a league. Any "out of sync" fails the test.
struct BoxCareer : CareerTest {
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
        Server.EditProfile(Profile().ID, edit);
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

    TestServer Server;
};
