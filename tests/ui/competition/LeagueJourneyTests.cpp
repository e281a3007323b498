#include "support/PreparedCareer.h"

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
    Rig.Run("click _scheduleList/_itemTemplate[3]\nclick _opponentButton\nwait shown summaryWindow");
    const auto opponent = Grid::LGU->GetLeguePlayer(Grid::LGU->League->Fixtures[2]->playerID_1);
    Rig.Run(engine::Format("expect text summaryWindow/_itemTemplate[1] \"{0}\"", opponent->PlayerData->EloRating));
    Rig.Run(
        "click _statisticsToggle\nwait shown statisticWindow\nclick _paramsToggle\nwait shown paramsWindow\n"
        "click _compareStatisticsView/_closeButton\nwait shown _leagueMatchInfo\n"
        "click _resultsTabHeader\nclick _leaguePlayersList/_itemTemplate[2]\nwait shown _compareStatisticsView\n"
        "click _crossTableHeader\nclick _lines/_itemTemplate[3]\nwait shown _compareStatisticsView\n"
        "click _lastLeaguesHeader\nwait shown _leagueStatisticsView\n"
        "click _historyTabHeader\nwait shown _leagueStatisticsView\n"
        "click _leaderboardTabHeader\nwait shown _leadersList/_itemTemplate[1]\n");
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
