#include <gmock/gmock.h>

#include "core/text/LocalizationManager.h"
#include "data/catalogue/GameConfig.h"
#include "support/BoxCareer.h"
#include "ui/competition/league/LeagueListItems.h"
#include "ui/competition/league/LeagueWindow.h"
#include "ui/competition/league/SprintLeagueView.h"
#include "ui/framework/settings/UISettings.h"
#include "ui/framework/windows/MessageBox.h"
#include "ui/framework/windows/UIManager.h"
#include "ui/player/comparison/StatisticsRecord.h"

namespace UI::League {
namespace {

struct LeagueWindowInUse : BoxCareer {
    void Open() {
        Window = &LeagueWindow::Show();
        ASSERT_TRUE(Rig.Until([&] { return Window->SprintLeagueView().IsActiveAndEnabled(); }));
    }

    /// The last name is looked for below the one before it.
    template <class T> T& Part(std::initializer_list<std::string_view> names) const {
        engine::Ref<engine::SceneObject> object = &Window->Object();
        for (const std::string_view name : names) object = object->FindBelow(name);
        return *engine::Ref<T>(object->Get<T>());
    }
    std::string ShownPage() const {
        const UIPage* page = Part<PageView>({"_leftPanel"}).CurrentPage();
        return page ? page->Object().Name : "";
    }
    void Turn(std::string_view tab) {
        Part<TabToggle>({tab}).Set(true);
        Settle();
    }
    void Press(std::initializer_list<std::string_view> button) {
        Part<engine::Button>(button).Clicked_E.Raise();
        Settle();
    }

    LeagueWindow* Window = nullptr;
};

TEST_F(LeagueWindowInUse, OnlyTheNextMatchCanBePlayed) {
    Open();
    const SprintLeagueView& view = Window->SprintLeagueView();
    EXPECT_EQ(view.SelectedFixture(), Grid::LGU->NextFixture());
    EXPECT_TRUE(view.MatchInfoView().PlayButton().IsActiveAndEnabled());

    Part<ListView>({"_scheduleList"}).SetSelectedIndex(1);
    EXPECT_FALSE(view.MatchInfoView().PlayButton().IsActiveAndEnabled());
}

TEST_F(LeagueWindowInUse, EachVictoryInASprintOvertakesTheOneWhoWasNamed) {
    Grid::LGU->League->Type = LeagueType::Sprint;
    Grid::LGU->League->BuildLeaderboard(Profile().ID);
    Open();
    Turn("_resultsTabHeader");
    const auto nextToOvertake = [&] { return Part<engine::Text>({"_nextName"}).Get(); };
    const auto nameAt = [](std::size_t place) {
        return engine::Text::Foreign(Grid::LGU->League->Leaderboard.at(place - 1)->PlayerData->Name);
    };
    EXPECT_EQ(nextToOvertake(), nameAt(9));

    const std::string overtaken = nextToOvertake();
    LeagueFixtures& next = *Grid::LGU->NextFixture();
    next.status = FixtureState::Played;
    next.Stats.BottomPlayer.Points = 7;
    Grid::LGU->League->BuildLeaderboard(Profile().ID);
    LeagueController::LeagueUpdated.Raise({Grid::LGU->League, ""});
    EXPECT_EQ(nameAt(10), overtaken);
    EXPECT_EQ(nextToOvertake(), nameAt(8));
}

TEST_F(LeagueWindowInUse, OfAnOpponentFromTheLastSeasonItSaysHowThatMatchEnded) {
    Open();
    const auto said = [&](std::int32_t own, std::int32_t other) {
        Grid::LGU->NextFixture()->score_0 = own;
        Grid::LGU->NextFixture()->score_1 = other;
        Window->SprintLeagueView().DisplayLeague();
        const engine::Text& words = Part<engine::Text>({"_rivalLabel"});
        return words.IsActiveAndEnabled() ? words.Get() : "";
    };
    EXPECT_EQ(said(0, 0), "");
    EXPECT_THAT(said(5, 7), testing::HasSubstr("beat you 7:5"));
    EXPECT_THAT(said(7, 2), testing::AllOf(testing::StartsWith("You beat"), testing::HasSubstr("7:2")));
}

TEST_F(LeagueWindowInUse, OfAMatchThatSomebodyHasLeftItSaysSoInsteadOfAScore) {
    LeagueFixtures& left = *Grid::LGU->NextFixture();
    left.status = FixtureState::Played;
    left.score_1 = 1;
    left.Stats.IsCanceled = true;
    Open();
    EXPECT_THAT(Part<engine::Text>({"_scheduleList", "_scoreLabel"}).Get(), testing::HasSubstr("Left"));
}

TEST_F(LeagueWindowInUse, ManySkillPointsAreNamedBeforeTheMatchAndTheWayToThemLeadsBack) {
    EditOnServer([](PlayerData& profile) { profile.Currency.SkillPoints = 11; });
    Open();
    EXPECT_EQ(Part<engine::Text>({"_skillPointsText"}).Get(), "Skill points to spend: 11");
    Press({"_skillPointsButton"});
    EXPECT_FALSE(UIManager::IsWindowOpened("LeagueUI"));
    UIManager::GetOpenedWindow("PlayerWindow")->Close();
    EXPECT_TRUE(Rig.Until([] { return UIManager::IsWindowOpened("LeagueUI"); }));
}

TEST_F(LeagueWindowInUse, AMatchIsPaidWithAPremiumCoinOnlyAfterAQuestion) {
    EditOnServer([](PlayerData& profile) {
        profile.Currency.Energy = 0;
        profile.Currency.NextEnergyRestoreTime = PlayerController::ServerTime() + GameConfig::EnergyRestorationTime;
        profile.Currency.PremiumCoins = 5;
    });
    Open();
    Window->Object().FindBelow("_unlimitedGameplayHint")->SetActive(false);
    Press({"_playWatchButton"});
    EXPECT_FALSE(Grid::SEC->CurrentMatch);
    dynamic_cast<MessageBox&>(*UIManager::GetOpenedWindow("MessageBox")).OnYesClicked();
    EXPECT_TRUE(Rig.Until([this] { return Profile().Currency.PremiumCoins == 4; }));
}

TEST_F(LeagueWindowInUse, AfterTheLastMatchTheSeasonIsOverUntilAPlayedOneIsChosen) {
    Open();
    for (const auto& fixture : Grid::LGU->League->Fixtures) fixture->status = FixtureState::Played;
    LeagueController::LeagueUpdated.Raise({Grid::LGU->League, ""});
    const auto saysSo = [&] { return Window->Object().FindBelow("_completeNote")->IsActive(); };
    EXPECT_TRUE(saysSo());

    Part<ListView>({"_scheduleList"}).SetSelectedIndex(1);
    EXPECT_FALSE(saysSo());
}

TEST_F(LeagueWindowInUse, MatchesThatTheAgentIsPlayingAreShownAndAnUpdateKeepsTheChoice) {
    for (const auto& fixture : Grid::LGU->League->Fixtures) fixture->status = FixtureState::Reserved;
    Open();
    EXPECT_EQ(Part<engine::Text>({"_playWatchMessageText"}).Get(), LocalizationManager::Text("league.play.agent"));

    Part<ListView>({"_scheduleList"}).SetSelectedIndex(2);
    Window->SprintLeagueView().DisplayLeague();
    EXPECT_EQ(Window->SprintLeagueView().SelectedFixture()->day, 3);
}

TEST_F(LeagueWindowInUse, OfTwoQuickChoicesTheSecondIsComparedAndClosingBringsThePageBack) {
    Open();
    Turn("_resultsTabHeader");
    ListView& table = Part<ListView>({"_leaguePlayersList"});
    table.SetSelectedIndex(0);
    table.SetSelectedIndex(1);
    EXPECT_EQ(ShownPage(), "_preloaderView");
    Settle();
    EXPECT_EQ(Part<engine::Text>({"summaryWindow", "_targetPortrait", "_nameText"}).Get(),
              engine::Text::Foreign(Grid::LGU->League->Leaderboard[1]->PlayerData->Name));

    Press({"_closeButton"});
    EXPECT_EQ(ShownPage(), "_leagueResultView");
    EXPECT_EQ(table.SelectedIndex(), -1);
}

TEST_F(LeagueWindowInUse, AResetIsOfferedOnceNoCupIsInReachAskedAboutAndRedrawsTheSchedule) {
    Open();
    for (int defeats = 0; defeats < 3; ++defeats) Grid::LGU->NextFixture()->status = FixtureState::Played;
    Window->SprintLeagueView().DisplayLeague();
    EXPECT_FALSE(Part<PriceView>({"_resetLeaguePrice"}).IsActiveAndEnabled());
    EXPECT_FALSE(Window->Object().FindBelow("_resetLeagueHint")->IsActive());

    Grid::LGU->NextFixture()->status = FixtureState::Played;
    Window->SprintLeagueView().DisplayLeague();
    const auto before = Window->SprintLeagueView().SelectedFixture();
    Press({"_resetLeaguePrice"});
    dynamic_cast<MessageBox&>(*UIManager::GetOpenedWindow("MessageBox")).OnYesClicked();
    Settle();

    EXPECT_NE(Window->SprintLeagueView().SelectedFixture()->id, before->id);
    EXPECT_FALSE(FullScreenBlocker::IsActive());
}

TEST_F(LeagueWindowInUse, ATournamentThatWasEnteredOffersItsNextRoundAndIsTheFirstTabFromThenOn) {
    BecomeAVeteran();
    Open();
    Turn("_tournamentsTabHeader");
    Press({"_joinButton"});
    EXPECT_EQ(ShownPage(), "TournamentMatch");
    EXPECT_TRUE(Part<engine::Button>({"_startButton"}).IsActiveAndEnabled());
    Part<ListView>({"_fixturesList"}).SetSelectedIndex(1);
    EXPECT_FALSE(Part<engine::Button>({"_startButton"}).IsActiveAndEnabled());

    Window->Close();
    Open();
    EXPECT_EQ(ShownPage(), "TournamentMatch");
    const auto& leagueMatchWaits = *Window->Object().FindBelow("_leagueMatchBadge");
    EXPECT_TRUE(leagueMatchWaits.IsActive());
    Turn("_scheduleTabHeader");
    EXPECT_FALSE(leagueMatchWaits.IsActive());
}

TEST_F(LeagueWindowInUse, WhoWaitsInALaterRoundOfATournamentShowsOnlyWhenThePlayerHasGotThere) {
    BecomeAVeteran();
    Open();
    Turn("_tournamentsTabHeader");
    Press({"_joinButton"});

    auto& rounds = Profile().Tournaments.Fixtures;
    const auto knownOpponents = [&] {
        int known = 0;
        for (const auto* row : Part<ListView>({"_fixturesList"}).Object().GetAllInChildren<SprintLeagueFixtureItem>()) {
            const engine::Ref<engine::SceneObject> label = row->Object().FindBelow("_opponentNameLabel");
            const std::string& name = rounds.at(row->DataIndex).TopPlayer->UserData->Name;
            known += label->Get<engine::Text>()->Get() == engine::Text::Foreign(name);
        }
        return known;
    };
    EXPECT_EQ(knownOpponents(), 1);

    rounds.front().status = FixtureState::Played;
    PlayerController::TournamentUpdated.Raise(Profile().Tournaments);
    EXPECT_EQ(knownOpponents(), 2);
}

TEST_F(LeagueWindowInUse, ThatOpponentsCanBeLookedAtIsSaidBeforeThreeMatches) {
    std::vector<std::int32_t> said;
    for (const std::int32_t played : {1, 2, 4, 5}) {
        Profile().Statistics.LeagueMatchesPlayed = played;
        Open();
        if (Part<engine::RectTransform>({"_leagueMatchInfo", "_hintPanel"}).IsActiveAndEnabled())
            said.push_back(played);
        Window->Close();
        Settle();
    }
    EXPECT_THAT(said, testing::ElementsAre(2, 4));
}

TEST_F(LeagueWindowInUse, TheLeaderboardShowsTheHundredBest) {
    Window = &LeagueWindow::ShowLeaderboard();
    EXPECT_TRUE(Rig.Until([&] { return Part<ListView>({"_leadersList"}).Data().Count() == 100; }));
    EXPECT_TRUE(Profile().Hints.IsLeaderboardHintClosed);
    Part<engine::Button>({"_absentHint", "_ownLeagueButton"}).OnSubmit();  // a newcomer is not among them
    EXPECT_EQ(UISettings::LeaderboardLeagueMode(), LeaderboardLeagueMode::MyLeague);
}

TEST(History, ListsTheLatestFirstAndLeavesOutUnknownTournaments) {
    PlayerData player;
    player.LastLeagues = {{.FirstDayUS = 100, .Place = 3}, {.FirstDayUS = 300, .Place = 1}};
    player.LastTournaments = {{"qteasy", 2, 200'000}, {"forgotten", 4, 400'000}};
    GameRig rig;

    std::vector<int> places;
    for (const Data::HistoryRecord& record : Data::HistoryRecord::AllOf(player)) places.push_back(record.Place());
    EXPECT_THAT(places, testing::ElementsAre(1, 2, 3));
}

TEST(StatisticsRecord, TellsWhoIsAheadAndByHowMuch) {
    const struct {
        StatisticsRecord line;
        bool differs, isBetter;
        const char *text, *delta;
    } cases[] = {{{"", 1500, 1400}, true, true, "1500", ""},
                 {{.LeftValue = 2, .RightValue = 5, .IsInverted = true}, true, true, "2", ""},
                 {{.RightValue = 5}, false, false, "-", ""},
                 {{"", 12, 10, 15, 15}, false, true, "12(15)", ""},
                 {{.LeftValue = 40, .RightValue = 45, .IsPercent = true, .ShowDelta = true}, true, false, "40%", "-5"}};
    for (const auto& c : cases) {
        SCOPED_TRACE(c.text);
        EXPECT_EQ(c.line.Differs(), c.differs);
        EXPECT_EQ(c.line.IsLeftBetter(), c.isBetter);
        EXPECT_EQ(c.line.LeftText(), c.text);
        EXPECT_EQ(c.line.DeltaText(), c.delta);
    }
}

}  // namespace
}  // namespace UI::League
