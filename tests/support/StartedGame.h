#pragma once

#include "core/session/Grid.h"
#include "core/session/SessionController.h"
#include "core/session/StartScene.h"
#include "data/profile/PlayerData.h"
#include "support/TestRig.h"
#include "ui/framework/blocking/FullScreenBlocker.h"

/// Runs frames until the player stands in the club and may act; false if that never happens.
inline bool UntilGameIsLoaded(engine::TestRig& rig) {
    return rig.Until([] { return Grid::SEC && Grid::SEC->IsGameLoaded() && !UI::FullScreenBlocker::IsActive(); });
}

/// The real start, from the loading screen to the club, against whichever server the test has put up:
///
///     GameRig rig;
///     TestServer server;
///     ASSERT_TRUE(RunStartUp(rig));
inline bool RunStartUp(engine::TestRig& rig) {
    StartSession();
    return UntilGameIsLoaded(rig);
}

/// A player who needs no help: else every login asks whether to go on with the introduction, and hints open on the main
/// screen.
inline void FinishIntroduction(PlayerData& profile) {
    Data::HintsData& hints = profile.Hints;
    hints.IsTutorialCustomizationComplete = hints.IsTutorialMatchComplete = hints.IsTutorialSkillsComplete = true;
    for (int hint = 100; hint < 300; ++hint) hints.DisabledStepsRaw.emplace_back(hint);
}
