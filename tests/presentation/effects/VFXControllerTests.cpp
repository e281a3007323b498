#include "presentation/effects/VFXController.h"

#include <gtest/gtest.h>

#include "match/referee/strike/CharacterGameBehaviour.h"
#include "support/TestRig.h"

TEST(VFXController, TheGameHoldsItsBreathAtThePlayersPerfectStrokeAndLongerAtTheirPowerShot) {
    using enum PlayerCourtSides;
    engine::TestRig rig;
    rig.Create("Effects").Add<VFXController>();
    const auto slowFramesAfter = [&](HitInfo hit) {
        CharacterGameBehaviour::HitBall_E.Raise(HitBallEventArgs(hit));
        int frames = 0;
        for (rig.Frames(1); engine::Time().Scale() < 0.5f; rig.Frames(1)) ++frames;
        return frames;
    };
    EXPECT_EQ(slowFramesAfter({.ShotFromCourtSide = BottomPlayer}), 0);
    EXPECT_EQ(slowFramesAfter({.IsPowerShot = true, .IsCharged = true, .ShotFromCourtSide = TopPlayer}), 0);
    const int perfect = slowFramesAfter({.IsPowerShot = true, .ShotFromCourtSide = BottomPlayer});
    EXPECT_GT(perfect, 0);
    EXPECT_GT(slowFramesAfter({.IsPowerShot = true, .IsCharged = true, .ShotFromCourtSide = BottomPlayer}), perfect);
}
