#include "presentation/effects/VFXController.h"

#include <gtest/gtest.h>

#include "match/referee/strike/CharacterGameBehaviour.h"
#include "support/TestRig.h"

TEST(VFXController, TheGameHoldsItsBreathForABlinkAtThePlayersPerfectStrokeAlone) {
    using enum PlayerCourtSides;
    engine::TestRig rig;
    rig.Create("Effects").Add<VFXController>();
    const auto paceAfter = [&](PlayerCourtSides side, bool isPowerShot) {
        CharacterGameBehaviour::HitBall_E.Raise(
            HitBallEventArgs(HitInfo{.IsPowerShot = isPowerShot, .ShotFromCourtSide = side}));
        rig.Frames(1);
        return engine::Time().Scale();
    };
    EXPECT_EQ(paceAfter(BottomPlayer, false), 1);
    EXPECT_EQ(paceAfter(TopPlayer, true), 1);
    EXPECT_LT(paceAfter(BottomPlayer, true), 0.5f);
    rig.Frames(10);
    EXPECT_EQ(engine::Time().Scale(), 1);
}
