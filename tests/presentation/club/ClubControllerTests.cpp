#include "presentation/club/ClubController.h"

#include <gtest/gtest.h>

#include <algorithm>

#include "core/session/Grid.h"
#include "engine/render/Camera.h"
#include "engine/render/renderers/Renderer.h"
#include "engine/scene/Scene.h"
#include "match/physics/court/CourtAreas.h"
#include "match/physics/court/CourtBuilder.h"
#include "match/physics/court/CourtSurroundings.h"
#include "presentation/camera/CameraController.h"
#include "presentation/club/EnviromentController.h"
#include "presentation/club/Scenery.h"
#include "support/TestMatch.h"

namespace {

/// Of the spectators, from 0 to 1.
float Excitement() {
    float most = 0;
    for (const engine::Renderer* renderer : engine::Scenes::FindAll<engine::Renderer>()) {
        most = std::max(most, renderer->Properties.GetFloat("_Excitement"));
    }
    return most;
}

}  // namespace

TEST(ClubController, SceneryComesOnlyWhenAskedForAndItsSpectatorsCheerAPointButNoFault) {
    TestMatch match;
    EXPECT_EQ(engine::Scenes::Find<Scenery>(), nullptr);

    Grid::ENV->ShowClub();
    EXPECT_EQ(Grid::ENV->CameraController->MainCamera, engine::Camera::Main());

    for (const PlayerCourtSides winner : {PlayerCourtSides::None, PlayerCourtSides::TopPlayer}) {
        match.WinPoint(winner);
        match.Frames(10);
        EXPECT_EQ(Excitement() > 0, winner != PlayerCourtSides::None);
        match.SkipToNextServe();
    }
}

TEST(ClubController, TheSpectatorsAreHappierForThePlayerThanForAVisitor) {
    const auto excitementAfterVictoryOf = [](PlayerCourtSides winner) {
        TestMatch match;
        Grid::ENV->ShowClub();
        for (int point = 1; point < 7; ++point) {
            match.WinPoint(winner);
            match.SkipToNextServe();
        }
        match.WinPoint(winner);
        match.Frames(50);
        return Excitement();
    };
    const float politeness = excitementAfterVictoryOf(PlayerCourtSides::TopPlayer);
    EXPECT_GT(politeness, 0);
    EXPECT_LT(politeness, 0.7f * excitementAfterVictoryOf(PlayerCourtSides::BottomPlayer));
}

TEST(ClubController, WhereTheSceneryIsMissingTheCourtStandsInAMeadow) {
    TestMatch match;
    Grid::ENV->Club()->Show("Atlantis");
    EXPECT_EQ(match.TakeBugReports().size(), 1u);
    EXPECT_FALSE(Grid::ENV->Club()->HasOwnScenery());
    EXPECT_TRUE(Grid::ENV->Club()->Object().FindBelow("grounds"));
    EXPECT_TRUE(engine::Camera::Main());
}

TEST(ClubController, TheCameraGoesAlongToTheCourtInTheHall) {
    TestMatch match;
    Grid::ENV->ShowClub();
    ClubController& club = *Grid::ENV->Club();
    CourtAreas& hall = BuildCourt(match.Create("Hall"), CourtSurroundings());
    hall.Location = CourtLocation::Indoor;
    hall.CourtCenterPoint->SetPosition({40, 0, 0});
    club.Courts.push_back(&hall);

    for (const auto& [location, x] : {std::pair(CourtLocation::Indoor, 40), {CourtLocation::Outdoor, 0}}) {
        club.SetActiveCourt(location);
        Grid::ENV->CameraController->SetMatchCamera(MatchTypes::League);
        EXPECT_EQ(Grid::ENV->CameraController->CurrentPosition().x, x);
    }
}
