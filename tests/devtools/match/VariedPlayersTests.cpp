#include <gtest/gtest.h>

#include "app/Exhibition.h"
#include "devtools/match/VariedPlayers.h"
#include "match/referee/MatchInfo.h"
#include "support/GameRig.h"

TEST(VariedPlayers, TheirTiebreaksEndWithoutABugReport) {
    GameRig rig;
    Exhibition::Prepare();
    // In 562 a player stops from a sprint and then runs on to a short ball.
    for (const std::int32_t seed : {1, 2, 3, 4, 562}) {
        const auto match = Exhibition::Describe(seed);
        const VariedPlayers players(*match);
        Exhibition::Start(match);
        for (int step = 0; step < 100'000 && !match->IsComplete; ++step) rig.Steps(1);
        EXPECT_TRUE(match->IsComplete) << seed;
    }
}
