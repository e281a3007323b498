#include "data/catalogue/GameConfig.h"
#include "data/catalogue/GameData.h"
#include "match/referee/Judge.h"
#include "support/PreparedCareer.h"
#include "ui/menus/notifications/LeagueEndedNotificationWindow.h"
#include "ui/player/trophies/WonCup.h"

namespace {

struct LeagueJourney : PreparedCareer {
    void SetUp() override {
        StartWith([](PlayerData& profile) {
            profile.Currency.SkillPoints = 300;  // for the level that opens tournaments
            profile.Currency.GoldCoins = 500;
            profile.LastLeagues = {{.FirstDayUS = 1'700'000'000, .Loses = 2, .Wins = 7, .Place = 1, .Level = 1}};
        });
    }
};

TEST_F(LeagueJourney, EveryPageIsReadByMouse) {
    Open("League");
    Rig.Run(
        "click _scheduleList/_itemTemplate[3]\nclick _opponentButton\nwait shown summaryWindow\n"
        "click _statisticsToggle\nwait shown statisticWindow\nclick _paramsToggle\nwait shown paramsWindow\n"
        "click _compareStatisticsView/_closeButton\nwait shown _leagueMatchInfo\n"
        "click _opponentButton\nwait shown paramsWindow\nkey Escape\nwait shown _leagueMatchInfo\n"
        "click _resultsTabHeader\nclick _leaguePlayersList/_itemTemplate[2]\nwait shown _compareStatisticsView\n"
        "click _crossTableHeader\nclick _lines/_itemTemplate[3]\nwait shown _compareStatisticsView\n"
        "click _lastLeaguesHeader\nwait shown _leagueStatisticsView\n"
        "click _historyTabHeader\nwait shown _leagueStatisticsView\n"
        "click _leaderboardTabHeader\nwait shown _leadersList/_itemTemplate[1]\n"
        "key Escape\nwait window = none");
}

TEST_F(LeagueJourney, EveryPageIsReadByGamepad) {
    Rig.Run(
        "pad X\nwait shown _playWatchButton\nchoose _opponentButton\nwait shown summaryWindow\n"
        "choose _paramsToggle\nwait shown paramsWindow\nchoose _scheduleList\npad DPadDown\n"
        "choose _compareStatisticsView/_closeButton\nwait shown _leagueMatchInfo\n"
        "pad RightBumper\nwait shown _leaguePlayersList\nchoose _leaguePlayersList\npad DPadDown\n"
        "wait shown _compareStatisticsView\npad RightTrigger\nwait shown _crossTable\npad RightTrigger\n"
        "wait shown _leagueStatisticsView\npad RightBumper\nwait shown _tournamentsList\npad RightBumper\n"
        "wait shown _historyTab\npad RightBumper\nwait shown _leadersList/_itemTemplate[1]\npad B\nwait window = none");
}

TEST_F(LeagueJourney, ReturnStartsAMatchOnlyForWhomHasSeenTheWindow) {
    Rig.Run("click _menuButton\nclick _mainMenu/League\nwait shown _playWatchButton");
    for (int press = 0; press < 10; ++press) Rig.Run("key Return\nwait 0.3");
    Rig.Run("expect window = LeagueUI\nwait 1\nkey Return\nwait screen = PreMatchScreen within 30");
}

TEST_F(LeagueJourney, TheResultOfAMatchSaysWhereThePlayerStandsNowAndLeadsToTheSkills) {
    Open("League");
    Rig.Run("click _playWatchButton");
    SkipIntroduction();
    Rig.Player.Wait(1);
    Grid::JDG->InterruptAndEndMatchWithScore(7, 2);
    Rig.Run("wait shown resultUI/_okButton within 60\nexpect text resultUI/_cupText \"You lead the table!\"");
    const auto& goals = Grid::Data().Achievements.Achievements;
    std::int32_t points = GameConfig::LeagueVictoryReward.SkillPoints;
    for (const auto id : {"firstwin", "flawless"})
        points += std::ranges::find(goals, id, &Achievements::Achievement::Id)->Reward.SkillPoints;
    Rig.Run(engine::Format("expect text resultUI/_skillPointsReward \"+{0}\"\nexpect wallet = equal", points));
    EXPECT_TRUE(Profile().Achievements.Find("firstwin")->IsRewardClaimed);
    Rig.Run("click resultUI/_suggestion/_acceptButton\nwait shown PlayerWindow/Skills within 60");
}

TEST_F(LeagueJourney, TheEndOfASeasonNamesSomebodyWhoComesBack) {
    LeagueFixtures& next = *Grid::LGU->NextFixture();
    next.score_0 = 5;
    next.score_1 = 7;
    const auto end = std::make_shared<LeagueEndedNotification>();
    end->Statistics = {.Loses = 5, .Wins = 4, .Place = 6, .Level = 1};
    end->IsCredited = true;
    const std::string name = Grid::LGU->FindPlayerData(next.playerID_1)->Name;
    UI::Notifications::LeagueEndedNotificationWindow::Show(end);
    Rig.Run("wait shown _wayUpLabel\nexpect text _wayUpLabel \"" + name +
            " beat you 7:5. You meet again next season!\"");
}

TEST_F(LeagueJourney, AThirdPlaceAfterADefeatIsExplainedAndNobodyThrowsConfetti) {
    for (const bool isLastMatchWon : {true, false}) {
        SCOPED_TRACE(isLastMatchWon);
        LeagueFixtures last;
        last.MType = MatchTypes::League;
        (isLastMatchWon ? last.score_0 : last.score_1) = 7;
        Profile().Statistics.LastMatches = {last};
        const auto end = std::make_shared<LeagueEndedNotification>();
        end->Statistics = {.Loses = 4, .Wins = 5, .Place = 3, .Level = 1};
        end->IsCredited = true;
        UI::Notifications::LeagueEndedNotificationWindow::Show(end);
        Rig.Run("wait shown _placeLabel");
        EXPECT_EQ(Nodes::FindAll("_wayUpLabel").empty(), isLastMatchWon);
        EXPECT_TRUE(WonCup::IsLifted());
        EXPECT_EQ(engine::Scenes::FindByName("Confetti") != nullptr, isLastMatchWon);
        Rig.Run("click _okButton\nwait window = none");
    }
}

TEST_F(LeagueJourney, ATournamentIsEnteredAndTheLeagueBegunAnewByGamepad) {
    for (int defeats = 0; defeats < 4; ++defeats) Grid::LGU->NextFixture()->status = FixtureState::Played;
    Rig.Run(
        "pad X\nwait shown _playWatchButton\nchoose _resetLeaguePrice\nwait window = MessageBox\nchoose _yesButton\n"
        "wait coins = 485\nwait window = LeagueUI\nchoose _tournamentsTabHeader\nwait shown _tournamentsList\n"
        "choose TournamentInfo/_joinButton\nwait shown TournamentMatch");
    Restart();
    EXPECT_FALSE(Profile().Tournaments.Fixtures.empty());
}

}  // namespace
