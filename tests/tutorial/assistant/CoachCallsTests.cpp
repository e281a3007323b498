#include "tutorial/assistant/CoachCalls.h"

#include "match/referee/Judge.h"
#include "match/referee/statistics/MatchStatisticsData.h"
#include "support/CareerRig.h"
#include "tutorial/TutorialPointer.h"
#include "tutorial/match/shots/RecoveryMovementStep.h"
#include "ui/screens/match/MatchScreen.h"
#include "ui/screens/match/controls/PowerShotUI.h"

// In league matches of the real program.

namespace {

struct LeagueRig : CareerRig {
    void StartMatch() {
        Run("click _menuButton\nclick _mainMenu/League\nclick _playWatchButton\nwait screen = PreMatchScreen within "
            "30\n"
            "click PreMatchScreen/Skip\nwait screen = MatchScreen");
    }
    void WaitForServeOf(std::string_view side) {
        Run("play average until server = " + std::string(side) + "\nwait match = serve within 20");
    }
    static bool IsCalling() { return TutorialPointer::Instance->IsVisible(); }
};

TEST(CoachCalls, HelpANewcomerWhoDoesNotServe) {
    LeagueRig rig;
    rig.StartMatch();
    rig.WaitForServeOf("player");
    rig.Run("wait 3");
    EXPECT_FALSE(rig.IsCalling());

    rig.Run("wait 2");
    EXPECT_TRUE(rig.IsCalling());
    rig.Run("swipe 1 -10 1 -4");
    EXPECT_FALSE(rig.IsCalling()) << "after the toss";

    rig.Run("wait 2");
    EXPECT_TRUE(rig.IsCalling()) << "the ball was not struck";
}

TEST(CoachCalls, TellANewcomerWhoDidNotSwingWhenToDoIt) {
    LeagueRig rig;
    rig.StartMatch();
    rig.Run("wait text _bottomHintText \"Drag just before\" within 60\nexpect server = opponent\nexpect match = serve");
}

TEST(CoachCalls, PointToThePowerShotWhenItIsFirstFullAndOnceAfterAPointThatTookItAway) {
    LeagueRig rig;
    rig.Profile().PlayerCharacterParams.Level = 4;
    rig.StartMatch();
    const auto& button = Screens::MatchScreen::Current()->PowerShotButton();
    const auto isPointingToIt = [&] {
        return rig.IsCalling() &&
               TutorialPointer::Instance->PointTarget() == button.Object().Get<engine::RectTransform>();
    };
    const auto enter = [](PowerShotStates state) {
        PowerShotController::PowerShotState_E.Raise({state, PlayerCourtSides::BottomPlayer});
    };
    rig.WaitForServeOf("player");
    rig.Run("wait 1");
    EXPECT_FALSE(isPointingToIt()) << "there is nothing to press yet";

    for (const bool isFirst : {true, false}) {
        Grid::JDG->DebugAddPoint(PlayerCourtSides::TopPlayer);
        rig.Run("wait match = between");
        enter(PowerShotStates::ReadyToUse);
        EXPECT_EQ(isPointingToIt(), isFirst);
        enter(PowerShotStates::RechargingDelay);
        EXPECT_FALSE(rig.IsCalling());

        rig.WaitForServeOf("player");
        rig.Run("wait 1");
        EXPECT_EQ(isPointingToIt(), isFirst);
    }
}

TEST(WayBackCalls, ShowThePlaceBehindTheBaselineToWhoeverStaysOutWide) {
    LeagueRig rig;
    rig.StartMatch();
    PlayerModel lazy = PlayerModel::Average, busy = PlayerModel::Expert;
    lazy.ForgetsToRunBack = 1;
    busy.ForgetsToRunBack = 0;

    bool wasCalled = false;
    rig.Player.Play(busy, PlayerHand::Swipe, {"some strokes", [&] {
                                                  wasCalled |= rig.IsCalling();
                                                  return Grid::JDG->MatchStatistics()->TotalBallHitsCount > 12;
                                              }});
    EXPECT_FALSE(wasCalled);
    rig.Player.Play(lazy, PlayerHand::Swipe, {"a call", &LeagueRig::IsCalling});
    EXPECT_EQ(TutorialPointer::Instance->WorldTarget(), Tutorial::Match::RecoveryMovementStep::PlaceBehindBaseline);
    rig.Run("tap 0 -12.5\nwait 0.1");
    EXPECT_FALSE(rig.IsCalling());
}

}  // namespace
