#include "data/catalogue/TournamentInfo.h"
#include "data/catalogue/TournamentsData.h"
#include "engine/animation/Animator.h"
#include "engine/scene/Scene.h"
#include "match/character/model/Character.h"
#include "match/character/model/CharacterBody.h"
#include "match/referee/CharactersManager.h"
#include "match/referee/Judge.h"
#include "support/PreparedCareer.h"
#include "tutorial/TutorialManager.h"
#include "ui/menus/notifications/LeagueEndedNotificationWindow.h"
#include "ui/player/trophies/WonCup.h"

namespace {

struct CupJourney : PreparedCareer {
    void SetUp() override {
        StartWith([](PlayerData& profile) {
            profile.Currency.SkillPoints = 300;  // for the level that opens tournaments
            profile.Currency.GoldCoins = 500;
        });
    }

    void Enter() {
        Open("League");
        Rig.Run(
            "click _tournamentsTabHeader\nclick _tournamentsList/_itemTemplate[1]\nclick TournamentInfo/_joinButton\n"
            "wait shown TournamentMatch/_startButton");
    }

    void WinRound() {
        Rig.Run("click TournamentMatch/_startButton");
        SkipIntroduction();
        Rig.Run("play expert until match = over\nwait shown resultUI/_okButton within 60");
    }
};

TEST_F(CupJourney, WhoLosesARoundIsShownTheNextTournament) {
    Enter();
    Rig.Run("click TournamentMatch/_startButton");
    SkipIntroduction();
    Rig.Player.Wait(1);
    Grid::JDG->InterruptAndEndMatchWithScore(2, 7);
    Rig.Run("wait shown resultUI/_okButton within 60\nexpect text resultUI/_cupRoundText Quarterfinal");
    Rig.Run("expect text resultUI/_cupText \"You're out.\"\nexpect text resultUI/_gainLabel \"Morning Cup: in\"");
    Rig.Run("click resultUI/_acceptButton\nwait shown TournamentInfo/_joinButton within 30");
}

TEST_F(CupJourney, OneRoundLeadsToTheNextAndOnlyWhoWinsTheFinalLiftsTheCup) {
    Enter();
    Rig.GameServer().EditProfile(Profile().ID, [](PlayerData& profile) {
        LeagueFixtures& first = profile.Tournaments.Fixtures.front();
        first.status = FixtureState::Played;
        first.score_0 = 7;
    });
    Restart();

    Open("League");
    WinRound();
    EXPECT_FALSE(WonCup::Tournament());
    Rig.Run("expect text resultUI/_cupText \"You're through! Next: Final\"");
    TutorialManager::HintStepToOpen = TutorialStepId::AdaptiveBuyRackets;  // the coach waits until nobody plays
    Rig.Run("click resultUI/_okButton\nwait shown TournamentMatch/_startButton within 30\nexpect lesson = none");

    WinRound();
    const Data::TournamentScheduleRecord* tournament = WonCup::Tournament();
    ASSERT_TRUE(tournament);
    Rig.Run("wait text resultUI/_cupLabel \"" + tournament->Tournament->LocalizedName() + "\"");
}

TEST_F(CupJourney, ALeagueCupIsHeldAboveTheWinnersHead) {
    const auto end = std::make_shared<LeagueEndedNotification>();
    end->Statistics = {.Loses = 1, .Wins = 8, .Place = 2, .Level = 1};
    end->IsCredited = true;
    UI::Notifications::LeagueEndedNotificationWindow::Show(end);
    Rig.Player.Wait({"the cup", [] { return WonCup::IsLifted(); }});
    const engine::Transform& cup = engine::Scenes::FindByName("WonCup")->Child(0)->Transform();
    engine::Animator& winner = Grid::CHM->PlayerCharacter()->Body()->Animator();
    for (int second = 1; second <= 12; ++second) {
        Rig.Player.Wait(1);
        EXPECT_GT(cup.Position().y, winner.BoneTransform(engine::Bone::Head).Position().y) << second;
    }
}

}  // namespace
