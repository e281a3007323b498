/*
 * Checks when set-up callbacks of the Grid registry run and what a reset puts back.
 */
#include <gtest/gtest.h>

#include "core/session/Grid.h"
#include "core/session/StartScene.h"
#include "match/referee/Judge.h"
#include "recording/recorder/GameRecorder.h"
#include "support/GameRig.h"
#include "support/TestMatch.h"

namespace {

TEST(Grid, ASetUpWaitsForInitOrRunsAtOnceAndTheReporterIsKept) {
    GameRig rig;
    const auto reporter = Grid::BugReporter;
    int setUps = 0;
    // Counts only if the registry is complete at the time of the call. The early callback waits
    // for the start scene, the late one runs during its own registration.
    const auto setUp = [&] { setUps += Grid::IsInitialized() && Grid::JDG && Grid::GameplayRandomGenerator; };
    const engine::Connection early = Grid::WhenInitialized(setUp);

    LoadStartScene();
    EXPECT_EQ(setUps, 1);
    const engine::Connection late = Grid::WhenInitialized(setUp);
    EXPECT_EQ(setUps, 2);
    EXPECT_EQ(Grid::BugReporter, reporter);
}

TEST(Grid, ResetForgetsTheFormatAndStopsTheRecorder) {
    // Starts from false, so that the true after Reset is a visible change.
    TestMatch match({.IsTiebreakOnly = false});
    ASSERT_TRUE(Grid::GMR->IsRecording());

    Grid::Reset();
    EXPECT_TRUE(Grid::JDG->PlayTiebreakOnly);
    EXPECT_FALSE(Grid::GMR->IsRecording());
}

}  // namespace
