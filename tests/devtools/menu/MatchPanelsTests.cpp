#include "devtools/menu/MatchPanels.h"

#include <gtest/gtest.h>

#include "core/session/StartScene.h"
#include "core/session/match/MatchSimulation.h"
#include "support/GameRig.h"

TEST(MatchSimulationUI, KeepsItsChoiceForTheNextStart) {
    GameRig rig;
    LoadStartScene();
    MatchSimulationUI().TimeScale.Set(7);
    Session::MatchSimulation::SimulationTimeScale = 3;
    const MatchSimulationUI nextStart;
    EXPECT_EQ(Session::MatchSimulation::SimulationTimeScale, 7);
}
