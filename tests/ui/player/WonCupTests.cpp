#include "data/catalogue/TournamentInfo.h"
#include "data/catalogue/TournamentsData.h"
#include "support/PreparedCareer.h"
#include "ui/player/trophies/WonCup.h"

namespace {

struct CupJourney : PreparedCareer {
    void SetUp() override {
        StartWith([](PlayerData& profile) {
            profile.Currency.SkillPoints = 300;  // for the level that opens tournaments
            profile.Currency.GoldCoins = 500;
        });
    }

    void WinRound() {
        Open("League");
        Rig.Run("click _tournamentsTabHeader\nclick TournamentMatch/_startButton");
        SkipIntroduction();
        Rig.Run("play expert until match = over\nwait shown resultUI/_okButton within 60");
    }
};

TEST_F(CupJourney, OnlyWhoWinsTheFinalLiftsTheCup) {
    Open("League");
    Rig.Run(
        "click _tournamentsTabHeader\nclick _tournamentsList/_itemTemplate[1]\nclick TournamentInfo/_joinButton\n"
        "wait shown TournamentMatch/_startButton");
    Rig.GameServer().EditProfile(Profile().ID, [](PlayerData& profile) {
        LeagueFixtures& first = profile.Tournaments.Fixtures.front();
        first.status = FixtureState::Played;
        first.score_0 = 7;
    });
    Restart();

    WinRound();
    EXPECT_FALSE(WonCup::Tournament());
    ComeHome();
    Rig.WaitInClub();

    WinRound();
    const Data::TournamentScheduleRecord* tournament = WonCup::Tournament();
    ASSERT_TRUE(tournament);
    Rig.Run("wait text resultUI/_cupLabel \"" + tournament->Tournament->LocalizedName() + "\"");
}

}  // namespace
