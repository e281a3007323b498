#include <gtest/gtest.h>

#include "core/session/Grid.h"
#include "engine/math/Math.h"
#include "match/character/model/Character.h"
#include "match/character/model/CharacterBody.h"
#include "match/referee/Judge.h"
#include "support/TestMatch.h"

TEST(StepUp, NobodyIsSeenToJumpToHisPlaceForTheServe) {
    TestMatch match({.Seed = 3, .IsPlayedByWalls = true});
    engine::Time().SetShownBetweenSteps(true);
    match.Tick(0.019999);
    match.Frames(2);

    struct Seen {
        CharacterBody& Body;
        glm::vec3 Root = Body.Transform().Position(), Hips = Body.BodyCenter().ShownPosition();
        int FramesSincePlaced = 1000;
    };
    Seen players[] = {{*Grid::JDG->BottomPlayer->Body()}, {*Grid::JDG->TopPlayer->Body()}};

    int placings = 0;
    for (int frame = 0; frame < 4000; ++frame) {
        match.Frames(1);
        for (Seen& seen : players) {
            const glm::vec3 root = seen.Body.Transform().Position(), hips = seen.Body.BodyCenter().ShownPosition();
            if (glm::distance(std::exchange(seen.Root, root), root) > 0.5f) {
                seen.FramesSincePlaced = 0;
                ++placings;
            }

            const float shownWay = glm::distance(std::exchange(seen.Hips, hips), hips);
            if (++seen.FramesSincePlaced < 80) {
                ASSERT_LT(shownWay, 0.09f) << "frame " << frame;
            } else {
                ASSERT_LT(glm::distance(seen.Body.Transform().ShownPosition(), root), 0.01f) << "frame " << frame;
            }
        }
    }
    EXPECT_GE(placings, 4);
}
