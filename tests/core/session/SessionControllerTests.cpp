#include <gtest/gtest.h>

#include "core/session/Grid.h"
#include "core/session/SessionController.h"
#include "core/session/StartScene.h"
#include "support/GameRig.h"

namespace {

struct Session : GameRig {
    Session() { LoadStartScene(); }
};

TEST(SessionController, PausingTwiceTellsOnce) {
    const Session rig;
    const engine::EventLog pauses{SessionController::GamePaused};
    Grid::SEC->SetGamePaused(true);
    Grid::SEC->SetGamePaused(true);
    EXPECT_EQ(engine::Time().Scale(), 0);
    EXPECT_EQ(pauses.Count(), 1);
    EXPECT_EQ(rig.Telemetry("Pause").size(), 1u);

    Grid::SEC->SetGamePaused(false);
    EXPECT_EQ(engine::Time().Scale(), 1);
}

TEST(SessionController, AScaleSetInAPauseWaitsForItsEnd) {
    const Session rig;
    const engine::EventLog scales{SessionController::TimeScaleEvent};
    Grid::SEC->SetGamePaused(true);
    Grid::SEC->SetTimescale(1.3f);
    EXPECT_EQ(engine::Time().Scale(), 0);

    Grid::SEC->SetGamePaused(false);
    EXPECT_EQ(engine::Time().Scale(), 1.3f);
    EXPECT_EQ(scales.Count(), 0);
}

TEST(SessionController, ANewScaleRunsUnderAnOverlayUntilThePauseIsWritten) {
    const Session rig;
    Grid::SEC->SetOverlayActive(true);
    EXPECT_EQ(engine::Time().Scale(), 0);
    Grid::SEC->SetTimescale(0.5f);
    EXPECT_EQ(engine::Time().Scale(), 0.5f);

    Grid::SEC->SetGamePaused(true);
    Grid::SEC->SetGamePaused(false);
    EXPECT_EQ(engine::Time().Scale(), 0);
    Grid::SEC->SetOverlayActive(false);
    EXPECT_EQ(engine::Time().Scale(), 0.5f);
}

TEST(SessionController, OnlyADifferentScaleEndsASimulationsPace) {
    const Session rig;
    engine::Time().SetOverride(3);
    Grid::SEC->SetTimescale(1);
    EXPECT_EQ(engine::Time().Scale(), 3);
    Grid::SEC->SetTimescale(1.3f);
    EXPECT_EQ(engine::Time().Scale(), 1.3f);
}

}  // namespace
