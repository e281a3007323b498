#include <gtest/gtest.h>

#include "app/CommandLine.h"
#include "app/DeveloperScenes.h"
#include "core/session/Grid.h"
#include "engine/render/Picture.h"
#include "engine/render/Quality.h"
#include "engine/scene/Clock.h"
#include "engine/scene/Engine.h"
#include "match/character/model/Character.h"
#include "match/character/model/CharacterEquipment.h"
#include "match/character/model/Racket.h"
#include "match/referee/CharactersManager.h"
#include "support/TestRig.h"

using namespace engine;

TEST(MatchScene, EveryFrameKeepsToTheBudgetOfDrawsAndTriangles) {
    for (const auto& [level, maxTriangles] : {std::pair(QualityLevel::Low, 170'000u), {QualityLevel::High, 250'000u}}) {
        TestRig rig;
        Picture::Start();
        Quality::Current().Force(level);
        DeveloperScene::Named("match").Open(CommandLine({"--seed", "5"}));

        DrawCounts most;
        for (int frame = 0; frame < 1500; ++frame) {
            rig.Tick(0.02);
            const DrawCounts counts = Graphics::Current().Counts;
            most = {std::max(most.DrawCalls, counts.DrawCalls), std::max(most.Triangles, counts.Triangles)};
        }
        SCOPED_TRACE(static_cast<int>(level));
        EXPECT_LE(most.DrawCalls, 150);
        EXPECT_LE(most.Triangles, maxTriangles);
        EXPECT_GT(most.Triangles, 50'000u) << "The scene is not there.";
    }
}

TEST(MatchScene, ARunningPlayerWhoIsPlacedElsewhereIsNeverShownOnHisWay) {
    TestRig rig;
    Time().SetShownBetweenSteps(true);
    DeveloperScene::Named("match").Open(CommandLine({"--seed", "5"}));
    Character& player = *Grid::CHM->PlayerCharacter();
    const Transform& root = player.RootTransform();
    const auto isRunning = [&] { return glm::distance(root.ShownPosition(), root.Position()) > 0.04f; };

    // The short way is below what a transform takes for a placement by itself.
    for (const float metres : {1.5f, 10.0f}) {
        SCOPED_TRACE(metres);
        for (int frame = 0; frame < 5000 && !isRunning(); ++frame) rig.Tick(1.0 / 144);
        ASSERT_TRUE(isRunning());

        // Inside a step, as the referee does it: between two steps nothing is blended anyway.
        const glm::vec3 place = root.Position() + glm::vec3(root.Position().x > 0 ? -metres : metres, 0, 0);
        bool isPlaced = false;
        const Connection placer = Engine::At(Phase::Actions).Connect([&] {
            if (!std::exchange(isPlaced, true)) player.SetPosition(place);
        });
        while (!isPlaced) rig.Tick(1.0 / 144);

        for (int frame = 0; frame < 3; ++frame) {
            EXPECT_LT(glm::distance(root.ShownPosition(), place), 0.2f);
            const glm::vec3 racket = player.Equipment()->CurrentRacquet()->Transform().ShownPosition();
            EXPECT_LT(glm::length(glm::vec2(racket.x - place.x, racket.z - place.z)), 1.3f);
            rig.Tick(1.0 / 144);
        }
    }
}
