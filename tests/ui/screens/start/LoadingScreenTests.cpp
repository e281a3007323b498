/*
 * Checks that the loading screen's stored tip index moves on once per showing and wraps round, and
 * that OS version strings parse to a float.
 */
#include "ui/screens/start/LoadingScreen.h"

#include <gtest/gtest.h>

#include "engine/storage/Prefs.h"
#include "support/GameRig.h"
#include "ui/screens/start/LoadingTips.h"
#include "ui/screens/start/SystemPerfomanceTest.h"

namespace {

int LastTip() {
    return engine::Prefs::GetInt("settings.ui.lasttip", -1);
}

TEST(LoadingScreen, EachShowingHasOneTipAndTheyGoRound) {
    GameRig rig;
    LoadingScreen::Show(/*showTip*/ true);
    EXPECT_EQ(LastTip(), -1) << "Tips are off at first";

    engine::Prefs::SetInt("settings.ui.loadingtip", 1);
    const int count = static_cast<int>(LoadingTips::AllTips().size());
    // Runs one pass more than there are tips, so the last pass expects count % count, or 0, and
    // covers the wrap.
    for (int showing = 0; showing <= count; ++showing) {
        LoadingScreen::Hide();
        LoadingScreen::Show(/*showTip*/ true);  // a missing text would be a bug report
        // With no Hide in between, these two further calls belong to the same showing and must
        // leave the index unchanged.
        LoadingScreen::Show(/*showTip*/ false);
        LoadingScreen::Show(/*showTip*/ true);
        EXPECT_EQ(LastTip(), showing % count);
    }
    EXPECT_EQ(LoadingTips::PaidAppTips()[15].TouchscreenKey, "tips.25");
}

TEST(SystemPerfomanceTest, TheVersionIsTheFirstTwoNumbers) {
    EXPECT_FLOAT_EQ(SystemPerfomanceTest::ParseOSVersion("Android OS 8.1.0 / API-27"), 8.1f);
    EXPECT_FLOAT_EQ(SystemPerfomanceTest::ParseOSVersion("Linux 6,12.3"), 6.12f);
    EXPECT_EQ(SystemPerfomanceTest::ParseOSVersion("Linux"), 0);
}

}  // namespace
