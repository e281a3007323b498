/*
 * Checks when the chosen gameplay mode changes the time scale: Arcade runs at 1.3, but a choice
 * made in the menus waits for the next match that is no tutorial, and one made during a pause
 * waits for the resume.
 */
#include "match/referee/modes/ArcadeGamemodeController.h"

#include <gtest/gtest.h>

#include "core/session/Grid.h"
#include "core/session/SessionController.h"
#include "data/profile/HintsData.h"
#include "support/TestCourt.h"
#include "support/TestMatch.h"

TEST(ArcadeGamemodeController, AChoiceInTheMenusCountsFromTheNextMatchButNotInTheTutorial) {
    TestCourt menus;
    const ArcadeGamemodeController& arcade = Grid::SEC->ArcadeGamemodeController;
    Data::HintsData hints;

    arcade.SetGameplayMode(GameplayMode::Simulation, hints);
    // Choosing Simulation here leaves the hints clean, while switching to Arcade marks them as
    // changed.
    EXPECT_FALSE(hints.IsDirty);
    arcade.SetGameplayMode(GameplayMode::Arcade, hints);
    EXPECT_TRUE(hints.IsDirty);
    arcade.OnMatchEnter(MatchTypes::Tutorial, hints);
    EXPECT_EQ(engine::Time().Scale(), 1);

    arcade.OnMatchEnter(MatchTypes::League, hints);
    EXPECT_EQ(engine::Time().Scale(), 1.3f);
    arcade.OnMatchExit();
    EXPECT_EQ(engine::Time().Scale(), 1);
}

TEST(ArcadeGamemodeController, AChoiceInThePauseCountsWhenTheMatchGoesOn) {
    TestMatch match;
    Data::HintsData hints;
    Grid::SEC->SetGamePaused(true);

    Grid::SEC->ArcadeGamemodeController.SetGameplayMode(GameplayMode::Arcade, hints);

    // Applying 1.3 at once would set the paused game moving.
    EXPECT_EQ(engine::Time().Scale(), 0);
    Grid::SEC->SetGamePaused(false);
    EXPECT_EQ(engine::Time().Scale(), 1.3f);
}
