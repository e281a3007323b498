#include "tutorial/assistant/CoachCalls.h"

#include <map>

#include "core/session/match/MatchStarter.h"
#include "core/text/LocalizationManager.h"
#include "data/catalogue/GameConfig.h"
#include "devtools/player/Nodes.h"
#include "engine/platform/Screen.h"
#include "engine/render/Camera.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/graphics/Text.h"
#include "match/character/model/Character.h"
#include "match/referee/Judge.h"
#include "match/referee/statistics/MatchStatisticsData.h"
#include "match/referee/strike/CharacterGameBehaviour.h"
#include "profile/controller/PlayerController.h"
#include "support/CareerRig.h"
#include "tutorial/TutorialManager.h"
#include "tutorial/TutorialPointer.h"
#include "tutorial/assistant/HintText.h"
#include "tutorial/assistant/WayBackCalls.h"
#include "tutorial/match/shots/RecoveryMovementStep.h"
#include "ui/framework/windows/UIManager.h"
#include "ui/screens/match/MatchScreen.h"
#include "ui/screens/match/controls/PowerShotUI.h"
#include "ui/screens/match/controls/StaminaControllerUI.h"
#include "ui/screens/match/controls/SwipeTimingView.h"

// In league matches of the real program.

namespace {

struct LeagueRig : CareerRig {
    void StartMatch() {
        Run("click _menuButton\nclick _mainMenu/League\nclick _playWatchButton\nwait screen = PreMatchScreen within "
            "30\n"
            "click PreMatchScreen/Skip\nwait screen = MatchScreen");
    }
    void WaitForServeOf(std::string_view side) {
        Run("play average until server = " + std::string(side) + "\nwait match = serve within 20\nwait 0.7");
    }
    /// Gives the points in which the opponent serves to both in turn.
    void EndPointsUntilServe() {
        for (bool isPlayersPoint = false;; isPlayersPoint = !isPlayersPoint) {
            Grid::JDG->DebugAddPoint(isPlayersPoint ? PlayerCourtSides::BottomPlayer : PlayerCourtSides::TopPlayer);
            Run("wait match = between\nwait match = serve within 20");
            if (IsBottom(Grid::JDG->ServeSide())) return;
        }
    }
    static bool IsCalling() { return TutorialPointer::Instance->IsVisible(); }
};

TEST(CoachCalls, HelpWhoeverDoesNotServe) {
    LeagueRig rig;
    rig.Profile().Statistics.LeagueMatchesPlayed = 100;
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

    rig.Run("click _pauseButton\nclick _hintsToggle\nclick Resume");
    EXPECT_FALSE(rig.IsCalling()) << "the hints are off";
}

TEST(CoachCalls, NameTheKeysToWhoeverAimsWithTheArrows) {
    LeagueRig rig;
    rig.StartMatch();
    const auto isForKeys = [] { return Tutorial::HintText::WholeServe().Text.find("key-E") != std::string::npos; };
    EXPECT_FALSE(isForKeys());
    rig.Run("key Left");
    EXPECT_TRUE(isForKeys());
    rig.Run("tap 0 -12.5");
    EXPECT_FALSE(isForKeys());
}

TEST(CoachCalls, TellANewcomerWhoDidNotSwingWhenToDoItAndShowItBeforeTheNextServe) {
    LeagueRig rig;
    std::int32_t& timesShown = rig.Profile().Hints.TutorialShotHintsCount;
    rig.StartMatch();
    rig.Run("wait text _bottomHintText \"Drag just before\" within 60\nexpect match = between");
    rig.WaitForServeOf("opponent");
    EXPECT_TRUE(rig.IsCalling());
    EXPECT_EQ(timesShown, 1);
    rig.Run("wait match = rally");
    EXPECT_FALSE(rig.IsCalling()) << "the ball must be seen";

    timesShown = Tutorial::CoachCalls::ReturnsToShow;
    rig.Run("wait match = between within 20");
    rig.WaitForServeOf("opponent");
    EXPECT_FALSE(rig.IsCalling()) << "it has been shown often enough";
}

TEST(CoachCalls, NeedNoWordsToShowWhatThePlayerHasJustRead) {
    for (const bool isWalkSkipped : {false, true}) {
        SCOPED_TRACE(isWalkSkipped);
        LeagueRig rig;
        rig.StartMatch();
        Grid::JDG->TopPlayer->GameBehaviour()->IsNeverMiss = true;  // a double fault would be no ball to return
        rig.WaitForServeOf("player");
        rig.WaitForServeOf("opponent");  // who has two now
        rig.Run("wait match = between within 20");
        if (isWalkSkipped) rig.Run("wait 1.5\nclick _tapToSkipArea");
        rig.Run("wait match = serve within 20\nwait 0.7\nexpect server = opponent");
        EXPECT_TRUE(rig.IsCalling());
        EXPECT_EQ(rig.IsShown("TutorialPointer/_hintObject"), isWalkSkipped);
        EXPECT_FALSE(rig.IsShown("_bottomHintText")) << "the serve is announced there";
    }
}

TEST(CoachCalls, TellWhoeverAimsByClickToClickEarlierAndLeaveTheOpponentInSight) {
    LeagueRig rig;
    rig.StartMatch();
    rig.Run(
        "tap 1 8\nwait text _bottomHintText \"Click on the other side\" within 60\nexpect match = between\n"
        "play average click until server = opponent\nwait match = serve within 20\nwait 0.7");
    ASSERT_TRUE(rig.IsCalling());
    EXPECT_TRUE(TutorialPointer::Instance->WorldTarget()) << "a click, not a swipe";

    const auto& bubble =
        *engine::Ref(TutorialPointer::Instance->Object().FindBelow("_hintObject"))->Get<engine::RectTransform>();
    const engine::Camera& camera = *engine::Camera::Main();
    EXPECT_LT(bubble.ScreenRect().Max().y, camera.WorldToScreen({0, 0, 0}).y) << "on the player's own half";
    const glm::vec3 player = Grid::JDG->BottomPlayer->RootTransform().ShownPosition();
    EXPECT_FALSE(bubble.ScreenRect().Contains(camera.WorldToScreen(player + glm::vec3(0, 1, 0))));
}

TEST(CoachCalls, RemindAnybodyOnceAMatchAfterTwoPointsWithoutAStroke) {
    LeagueRig rig;
    rig.Profile().Hints.TutorialShotHintsCount = Tutorial::CoachCalls::ReturnsToShow;
    rig.StartMatch();
    int lostInRow = 0, reminders = 0;
    const engine::Connection points = Judge::Goal_E.Connect(
        [&](const GoalEventArgs& goal) { lostInRow = IsTop(goal.GoalOfPlayer) ? lostInRow + 1 : 0; });
    bool wasShown = false;
    const auto isOver = [&] {
        const bool isShown = rig.IsShown("_bottomHintText");
        if (isShown && !std::exchange(wasShown, isShown)) {
            ++reminders;
            EXPECT_EQ(lostInRow, Tutorial::CoachCalls::PointsToRemind);
        }
        wasShown = isShown;
        rig.AnswerMessage();
        return !Grid::JDG->IsMatchPlaying();
    };
    rig.Player.Wait({"the match is over", isOver}, 300);
    EXPECT_EQ(reminders, 1);
}

TEST(CoachCalls, TellItInACoachsMatchTooUnlessTheGameHasStoppedForIt) {
    LeagueRig rig;
    TutorialManager::Instance->DisableStep(TutorialStepId::AdaptiveMissedShotPoint);
    Grid::SEC->Matches().StartTrainingMatch(GameConfig::Coaches().front(), TrainingType::Basic);
    rig.Run("wait screen = PreMatchScreen within 30\nclick PreMatchScreen/Skip\nwait screen = MatchScreen");
    rig.Run("wait text _bottomHintText \"Drag just before\" within 60\nexpect match = between");
}

TEST(CoachCalls, NameTheLobTwiceToWhoeverLosesPointsToANetPlayerAndNeverPlaysIt) {
    const struct { int Lobs, Calls; } cases[] = {{0, 2}, {1, 0}};
    for (const auto& c : cases) {
        LeagueRig rig;
        rig.StartMatch();
        MatchStatisticsData& match = *Grid::JDG->MatchStatistics();
        int calls = 0;
        for (int lost = 0; lost < 6; ++lost) {
            rig.Run("play average until match = rally");
            match.BottomPlayer.LobShots = c.Lobs;
            match.CurrentServeStatistics()->BallHitStatistics = {
                {.ShotFromCourtSide = PlayerCourtSides::TopPlayer, .HittingCharacterPos = {0, 0, 4}}};
            Grid::JDG->DebugAddPoint(PlayerCourtSides::TopPlayer);
            rig.Run("wait match = between\nwait match = serve within 20\nwait 1.5");
            calls += rig.IsShown("_bottomHintText");
        }
        EXPECT_EQ(calls, c.Calls) << c.Lobs << " lobs";
    }
}

TEST(CoachCalls, ShowOnceAMatchWhereADropShotGoesUntilOneHasWonAPoint) {
    const BallHitStatisticsData deep{.ShotFromCourtSide = PlayerCourtSides::BottomPlayer,
                                     .BallTargetPos = {2, 0, 9},
                                     .RecivingCharacterPos_RecoveryEnd = {0, 0, 14}};
    BallHitStatisticsData dropShot = deep;
    dropShot.BallTargetPos.z = 3;
    const struct {
        const BallHitStatisticsData& FirstWinner;
        int Calls;
    } cases[] = {{deep, 1}, {dropShot, 0}};
    for (const auto& c : cases) {
        LeagueRig rig;
        rig.StartMatch();
        int calls = 0;
        for (int point = 0; point < 5; ++point) {
            rig.Run("play average until match = rally");
            auto& strikes = Grid::JDG->MatchStatistics()->CurrentServeStatistics()->BallHitStatistics;
            strikes.assign(10, deep);
            if (point == 0) strikes.back() = c.FirstWinner;
            Grid::JDG->DebugAddPoint(PlayerCourtSides::BottomPlayer);
            strikes.assign(10, deep);
            rig.Run("wait match = between\nwait match = serve within 20\nwait 0.5");
            calls += rig.IsCalling();
        }
        EXPECT_EQ(calls, c.Calls) << "case " << &c - cases;
    }
}

TEST(CoachCalls, ExplainTheStaminaOnceWhenTheBarHasTurnedYellow) {
    LeagueRig rig;
    constexpr auto lesson = static_cast<std::int32_t>(TutorialStepId::AdaptiveExplainStamina);
    Grid::PLC->EnableTutorialStep(lesson);
    rig.StartMatch();
    float share = StaminaControllerUI::TiringStamina + 0.2f;
    const engine::Connection strikes = CharacterGameBehaviour::PreHitBall_E.Connect(
        [&] { Grid::JDG->BottomPlayer->GameBehaviour()->StaminaController().SetCustomStaminaValueNormalized(share); });
    const auto isShownWithin = [&](int moreStrikes) {
        bool isShown = false;
        moreStrikes += Grid::JDG->MatchStatistics()->TotalBallHitsCount;
        const auto isOver = [&] {
            isShown |= rig.IsShown("_bottomHintText");
            return Grid::JDG->MatchStatistics()->TotalBallHitsCount > moreStrikes;
        };
        rig.Player.Play(PlayerModel::Average, PlayerHand::Swipe, {"some strokes", isOver});
        return isShown;
    };
    EXPECT_FALSE(isShownWithin(6));
    share = StaminaControllerUI::TiringStamina - 0.1f;
    EXPECT_TRUE(isShownWithin(8));
    EXPECT_FALSE(Grid::PLC->IsTutorialStepDisabled(lesson)) << "which says more";
    rig.Run("wait gone _bottomHintText");
    EXPECT_FALSE(isShownWithin(6)) << "told once";
}

TEST(CoachCalls, LeaveTheStaminaToTheLessonInACoachsMatch) {
    LeagueRig rig;
    Grid::PLC->EnableTutorialStep(static_cast<std::int32_t>(TutorialStepId::AdaptiveExplainStamina));
    Grid::SEC->Matches().StartTrainingMatch(GameConfig::Coaches().front(), TrainingType::Basic);
    rig.Run("wait screen = PreMatchScreen within 30\nclick PreMatchScreen/Skip\nwait screen = MatchScreen");
    const engine::Connection strikes = CharacterGameBehaviour::PreHitBall_E.Connect(
        [&] { Grid::JDG->BottomPlayer->GameBehaviour()->StaminaController().SetCustomStaminaValueNormalized(0.3f); });
    const std::string call = LocalizationManager::Text("tutorial.hint.stamina");
    bool isCalled = false;
    const auto isExplained = [&] {
        for (const engine::SceneObject* line : Nodes::FindAll("_bottomHintText"))
            isCalled |= line->Get<engine::Text>()->Get() == call;
        return UIManager::IsWindowOpened("TutorialStaminaMessage");
    };
    rig.Player.Follow(PlayerHand::Swipe, {"the lesson", isExplained});
    EXPECT_FALSE(isCalled);
}

TEST(CoachCalls, ExplainThePowerShotOnceBeforeAServeToWhoeverHasLetAFullOneLapse) {
    LeagueRig rig;
    rig.Profile().PlayerCharacterParams.Level = 4;
    rig.StartMatch();
    const auto& button = Screens::MatchScreen::Current()->PowerShotButton();
    const auto isPointingToIt = [&] {
        return rig.IsCalling() &&
               TutorialPointer::Instance->PointTarget() == button.Object().Get<engine::RectTransform>();
    };
    rig.WaitForServeOf("player");
    const struct {
        const char* Point;
        bool IsFull, IsExplained;
    } cases[] = {{"it was never full", false, false}, {"it was full", true, true}, {"told once", true, false}};
    for (const auto& c : cases) {
        SCOPED_TRACE(c.Point);
        rig.Run("play average until match = rally");
        if (c.IsFull) {
            PowerShotController::PowerShotState_E.Raise({PowerShotStates::ReadyToUse, PlayerCourtSides::BottomPlayer});
            EXPECT_FALSE(isPointingToIt()) << "in the rally";
        }
        rig.EndPointsUntilServe();
        rig.Run("wait 1");
        EXPECT_EQ(isPointingToIt(), c.IsExplained);
    }
}

TEST(CoachCalls, LeaveThePlayerInSightAndTheWordsOnTheScreenWhenTheyPointToThePowerShot) {
    LeagueRig rig;
    rig.Profile().PlayerCharacterParams.Level = 4;
    rig.StartMatch();
    rig.Run("play average until match = rally");
    PowerShotController::PowerShotState_E.Raise({PowerShotStates::ReadyToUse, PlayerCourtSides::BottomPlayer});
    rig.EndPointsUntilServe();
    rig.Run("wait 1");
    ASSERT_TRUE(rig.IsCalling());

    const auto& bubble =
        *engine::Ref(TutorialPointer::Instance->Object().FindBelow("_hintObject"))->Get<engine::RectTransform>();
    Character& player = *Grid::JDG->BottomPlayer;
    for (const glm::ivec2& size : {glm::ivec2(1280, 720), {844, 390}, {1024, 768}}) {
        engine::Screen::SetSize(size);
        for (const glm::vec3& place : {glm::vec3(3, 0, -12), {5, 0, -12}, {7, 0, -12}, {4, 0, -6}}) {
            player.RootTransform().SetPosition(place);
            rig.Frames(2);
            const engine::Rect words = bubble.ScreenRect();
            const glm::vec3 shown = player.RootTransform().ShownPosition();
            const glm::vec2 head = engine::Camera::Main()->WorldToScreen(shown + glm::vec3(0, 1.8f, 0));
            SCOPED_TRACE(testing::Message() << size.x << " wide, the player at " << shown.x << ", " << shown.z);
            EXPECT_GT(words.Min().x, 0);
            EXPECT_LT(words.Max().x, size.x);
            EXPECT_LT(words.Max().y, size.y);
            EXPECT_FALSE(words.Contains(head));
        }
    }
}

TEST(CoachCalls, NeverLieOverTheWordsOnTheLastStroke) {
    LeagueRig rig;
    rig.StartMatch();
    rig.Run("play average until match = rally");
    TutorialPointer& pointer = *TutorialPointer::Instance;
    const auto areaOf = [&](const char* name) {
        return engine::Ref(pointer.Object().FindBelow(name))->Get<engine::RectTransform>()->ScreenRect();
    };
    auto& words = Screens::MatchScreen::Current()->SwipeTimingDisplayer();
    int timesShown = 0;
    for (const glm::ivec2& size : {glm::ivec2(1280, 720), {844, 390}, {1024, 768}}) {
        engine::Screen::SetSize(size);
        for (const float aside : {-2, -1, 0, 1, 2, 3, 4}) {
            const glm::vec3 player = Grid::JDG->BottomPlayer->RootTransform().ShownPosition();
            pointer.PointToWorldPosition(player + glm::vec3(aside, 0, 0), TutorialPointerAnimation::FastTap);
            pointer.SetAssistantHintText("Click here to run", /*displayPointer*/ true, /*reversePosition*/ false,
                                         /*forceUsePointerPosition*/ false);
            const glm::vec3 place = player + glm::vec3(0.8f, 1.3f, 0);
            words.DisplayTiming(TimingState::Perfect, place, /*scale*/ 1.6f, /*isFromRight*/ true);
            rig.Frames(1);
            if (pointer.Object().Get<engine::CanvasGroup>()->Opacity == 0) continue;

            ++timesShown;
            SCOPED_TRACE(testing::Message() << size.x << " wide, the hand " << aside << " m aside");
            const glm::vec2 start = engine::Camera::Main()->WorldToScreen(place);
            for (const float share : {0.02f, 0.05f, 0.08f}) {
                const glm::vec2 letter = start + glm::vec2(share * static_cast<float>(size.y) * 1.6f, 2);
                EXPECT_FALSE(areaOf("_hintObject").Contains(letter));
                EXPECT_FALSE(areaOf("_pointerImage").Contains(letter));
            }
        }
    }
    EXPECT_GT(timesShown, 5);
}

TEST(WayBackCalls, ShowThePlaceBehindTheBaselineToWhoeverStaysOutWide) {
    LeagueRig rig;
    rig.StartMatch();
    Grid::JDG->TiebreakPoints = 50;  // the match must not end before
    PlayerModel lazy = PlayerModel::Average, busy = PlayerModel::Expert;
    lazy.ForgetsToRunBack = 1;
    busy.ForgetsToRunBack = 0;

    bool wasCalled = false;
    rig.Player.Play(busy, PlayerHand::Swipe, {"some strokes", [&] {
                                                  wasCalled |= rig.IsCalling();
                                                  return Grid::JDG->MatchStatistics()->TotalBallHitsCount > 6;
                                              }});
    EXPECT_FALSE(wasCalled);
    rig.Player.Play(lazy, PlayerHand::Swipe,
                    {"a call", [] { return TutorialPointer::Instance->WorldTarget().has_value(); }});
    EXPECT_EQ(TutorialPointer::Instance->WorldTarget(), Tutorial::Match::RecoveryMovementStep::PlaceBehindBaseline);
    rig.Run("tap 0 -12.5\nwait 0.1");
    EXPECT_FALSE(rig.IsCalling());
    EXPECT_TRUE(Screens::MatchScreen::Current()->SwipeTimingDisplayer().IsDisplayTimingOnHit) << "for the next stroke";
}

TEST(WayBackCalls, ComeOnceAPoint) {
    LeagueRig rig;
    rig.StartMatch();
    Grid::JDG->TiebreakPoints = 50;  // the match must not end before
    PlayerModel lazy = PlayerModel::Average;
    lazy.ForgetsToRunBack = 1;
    std::map<int, int> callsByPoint;
    int calls = 0;
    rig.Player.Play(lazy, PlayerHand::Swipe, {"some points", [&] {
                                                  const int now = rig.Profile().Hints.TutorialRecoveryHintsCount;
                                                  const int point = Grid::JDG->MatchStatistics()->TotalServeCount;
                                                  callsByPoint[point] += now - std::exchange(calls, now);
                                                  return point > 12 || now == Tutorial::WayBackCalls::CallsToLearn;
                                              }});
    EXPECT_GT(calls, 2);
    for (const auto& [point, callsOfPoint] : callsByPoint) EXPECT_LE(callsOfPoint, 1) << point;
}

TEST(WayBackCalls, EndWithTheTenthWhateverThePlayerDoes) {
    LeagueRig rig;
    rig.Profile().Hints.TutorialRecoveryHintsCount = Tutorial::WayBackCalls::CallsToLearn - 1;
    rig.StartMatch();
    PlayerModel lazy = PlayerModel::Beginner;
    lazy.ForgetsToRunBack = 1;
    rig.Player.Play(lazy, PlayerHand::Swipe,
                    {"many strokes", [] { return Grid::JDG->MatchStatistics()->TotalBallHitsCount > 30; }});
    EXPECT_EQ(rig.Profile().Hints.TutorialRecoveryHintsCount, Tutorial::WayBackCalls::CallsToLearn);
}

}  // namespace
