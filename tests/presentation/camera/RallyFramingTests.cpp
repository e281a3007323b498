#include "presentation/camera/RallyFraming.h"

#include <gtest/gtest.h>

#include "core/types/Global.h"
#include "data/profile/PlayerData.h"
#include "engine/render/Camera.h"
#include "match/character/model/Character.h"
#include "match/physics/Ball.h"
#include "match/physics/BallMotion.h"
#include "presentation/camera/CameraController.h"
#include "presentation/camera/closeup/CameraCloseUpController.h"
#include "presentation/club/EnviromentController.h"
#include "support/PracticeRig.h"

namespace {

struct RallyRig : PracticeRig {
    CameraController& Cameras = *Grid::ENV->CameraController;

    glm::vec3 Seen(glm::vec3 place) const { return Cameras.MainCamera->WorldToViewport(place); }
    /// Of a grown-up on the far baseline, as a share of the picture's height.
    float HeightOfOpponent() const { return Seen({0, 1.8f, 12.2f}).y - Seen({0, 0, 12.2f}).y; }
    bool IsInPicture(glm::vec3 place) const {
        const glm::vec2 seen = Seen(place);
        return seen == glm::clamp(seen, 0.0f, 1.0f);
    }
};

}  // namespace

TEST(RallyFraming, ARallyIsSeenFromNearerAndThePauseShowsTheScoreboardAgain) {
    RallyRig rig;
    rig.AwaitBall();
    rig.Run("wait 1.5");
    const float inRally = rig.HeightOfOpponent();
    EXPECT_GT(inRally, 80.0f / 720);

    rig.Cameras.CloseUpController().SetEnabled(false);
    Grid::JDG->DebugAddPoint(PlayerCourtSides::TopPlayer);
    rig.Run("wait 2");
    EXPECT_LT(rig.HeightOfOpponent(), 0.8f * inRally);
    EXPECT_TRUE(rig.IsInPicture({-2, 8.5f, 28}));
}

TEST(RallyFraming, AMatchPointIsSeenFromNearerStillAndNobodyLeavesThePicture) {
    RallyRig rig;
    rig.Cameras.CloseUpController().SetEnabled(false);
    const auto heightAtServe = [&] {
        rig.Run("wait match = serve within 20\nwait 2.5");
        return rig.HeightOfOpponent();
    };
    const float usual = heightAtServe();
    for (int points = 0; points < 6; ++points) {
        Grid::JDG->DebugAddPoint(PlayerCourtSides::BottomPlayer);
        rig.Run("wait match = between\nwait match = serve within 20");
    }
    EXPECT_NEAR(heightAtServe() / usual, 1.08f, 0.03f);
    for (const auto& player : {Grid::JDG->BottomPlayer, Grid::JDG->TopPlayer}) {
        const glm::vec3 feet = player->RootTransform().ShownPosition();
        EXPECT_TRUE(rig.IsInPicture(feet) && rig.IsInPicture(feet + glm::vec3(0, 2, 0)));
    }
}

TEST(RallyFraming, AFaultLeavesTheViewAsItIs) {
    RallyRig rig;
    rig.AwaitBall();
    rig.Run("wait 0.5");
    const float before = rig.HeightOfOpponent();
    for (const auto side : {PlayerCourtSides::BottomPlayer, PlayerCourtSides::TopPlayer}) {
        const glm::vec3 place = Grid::JDG->Positions().StartPoint(side).Position();
        Grid::JDG->GetCharacter(side)->RootTransform().SetPosition(place);
    }
    Grid::JDG->AddScore(PlayerCourtSides::None, GoalReasonTypes::BounceOutOfServeArea);
    rig.Run("wait 1.5");
    EXPECT_NEAR(rig.HeightOfOpponent(), before, 0.1f * before);
}

TEST(RallyFraming, AfterASkippedWalkThereIsACutToTheServerIfSomebodyHadFarToGo) {
    RallyRig rig;
    rig.Cameras.CloseUpController().SetEnabled(false);
    for (const bool isFar : {false, true}) {
        rig.AwaitBall();
        Grid::JDG->DebugAddPoint(PlayerCourtSides::TopPlayer);
        rig.Run("wait 0.4");
        const glm::vec3 place = Grid::JDG->Positions().StartPoint(PlayerCourtSides::BottomPlayer).Position();
        rig.Own().RootTransform().SetPosition(place + glm::vec3(isFar ? 5 : 1, 0, 0));
        rig.Run("click _tapToSkipArea\nwait match = serve");
        rig.Player.Frame();
        const float first = rig.Cameras.CameraFieldView();
        rig.Run("wait 1");
        EXPECT_EQ(first < 0.7f * rig.Cameras.CameraFieldView(), isFar);
        EXPECT_TRUE(rig.IsInPicture(rig.Own().RootTransform().Position()));
    }
}

TEST(RallyFraming, WhereverTheyRunAndHoweverHighTheBallFliesAllIsInThePicture) {
    for (const CameraTypes view :
         {CameraTypes::ShortCourtCamera, CameraTypes::DefaultCourtUpCamera, CameraTypes::BroadcastCamera}) {
        SCOPED_TRACE(engine::EnumName(view));
        RallyRig rig;
        rig.Cameras.SetCamera(view, CameraUsingType::None);
        rig.AwaitBall();
        // Lobs have to be unlocked.
        rig.Own().PlayerData()->PlayerCharacterParams.Level = rig.Own().PlayerData()->LeagueLevel = 99;
        rig.Own().PlayerData()->Skills.IncAll(1000);
        const float usual = std::exchange(Global::MinLobHeight, Global::MaxLobHeight);
        rig.Run("tap 3 8 double");
        rig.Player.Wait({"a lob", [] { return Grid::JDG->LastShotFromSide() == PlayerCourtSides::BottomPlayer; }});

        float highest = 0;
        const Ball& ball = *Grid::BM->BallComponent();
        rig.Player.Wait({"the lob has landed", [&] {
                             const glm::vec3 place = ball.Transform().ShownPosition();
                             highest = engine::Max(highest, place.y);
                             EXPECT_TRUE(rig.IsInPicture(place)) << place.y;
                             for (const auto& player : {Grid::JDG->BottomPlayer, Grid::JDG->TopPlayer}) {
                                 EXPECT_TRUE(rig.IsInPicture(player->RootTransform().ShownPosition()));
                             }
                             return ball.BallBounceCount > 0;
                         }});
        EXPECT_GT(highest, usual + 1);
        Global::MinLobHeight = usual;
    }
}

TEST(RallyFraming, ItComesNearerToWhereABallLandsThatTheOpponentWontReach) {
    RallyRig rig;
    rig.Cameras.CloseUpController().SetEnabled(false);
    for (const bool isWinner : {false, true}) {
        rig.AwaitBall();
        rig.Run("tap -3.5 10");
        rig.WaitUntilBeforeHit(0.1f);
        if (isWinner) Grid::JDG->TopPlayer->Motion()->StopAndSetPosition({14, 0, 13}, /*isUpdateAnimation*/ true);
        const Ball& ball = *Grid::BM->BallComponent();
        rig.Player.Wait({"it is over the net", [&] {
                             return Grid::JDG->LastShotFromSide() == PlayerCourtSides::BottomPlayer &&
                                    ball.Position().z > 0;
                         }});
        const float before = rig.Cameras.CameraFieldView();
        rig.Run("wait 0.4");
        EXPECT_EQ(rig.Cameras.CameraFieldView() < 0.9f * before, isWinner);
        EXPECT_TRUE(rig.IsInPicture(ball.FistBouncePosition));
    }
}

TEST(RallyFraming, ThePictureStartsForwardAtTheBestMomentAndIsSoonBack) {
    RallyRig rig;
    for (const bool isBest : {false, true}) {
        rig.AwaitBall();
        rig.WaitUntilBeforeHit(isBest ? 0.42f : 0.55f);
        rig.Run("swipe 0 -9 1 5 0.1");
        float before = 0;
        rig.Player.Wait({"the strike", [&] {
                             if (Grid::JDG->LastShotFromSide() == PlayerCourtSides::BottomPlayer) return true;
                             before = rig.Cameras.CameraFieldView();
                             return false;
                         }});
        rig.Player.Frame();
        EXPECT_EQ(rig.Cameras.CameraFieldView() < before - 0.4f, isBest);
        rig.Run("wait 0.4");
        EXPECT_NEAR(rig.Cameras.CameraFieldView(), before, 0.4f);
    }
}
