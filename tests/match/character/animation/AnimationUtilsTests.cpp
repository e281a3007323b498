/*
 * Pins the helpers around character animation: the mapping between movement states, state names
 * and hashes, the arithmetic on directions and sectors, and the small tools for curves, playback
 * time and stepwise turning. Directions are shares of a full turn as the character sees them, so
 * many cases sit at the seam where 1 meets 0. The tests work on plain values and need no scene.
 */
#include <gtest/gtest.h>

#include "core/diagnostics/NotImplementedException.h"
#include "engine/math/Curve.h"
#include "engine/math/Math.h"
#include "match/character/animation/AngleBlender.h"
#include "match/character/animation/AnimationExtentions.h"
#include "match/character/animation/AnimationUtils.h"
#include "support/Sides.h"

using namespace AnimationUtils;

TEST(AnimationUtils, StatesKeepTheHashesThatRecordingsHold) {
    EXPECT_EQ(MovementStateToStateHash(MovementState::CrossStep), 625499312);
    EXPECT_EQ(MovementStateToStateHash(MovementState::Walk), 2048809628);
    // Walk's male name has a hash of its own, different from the one MovementStateToStateHash
    // gives, so the two are not interchangeable.
    EXPECT_EQ(engine::NameIdOf(MovementStateToStateName(MovementState::Walk, /*isMale*/ true)), -1085747865);

    EXPECT_EQ(StateHashToStateName(-1085747865), "BlendTreeWalk");
    // The two ways differ on unknown input: a strange hash gives a name, a strange state throws.
    EXPECT_EQ(StateHashToStateName(1), "Undefined");
    EXPECT_THROW(MovementStateToStateHash(static_cast<MovementState>(98)), NotImplementedException);
}

TEST(AnimationUtils, DirectionsAreSeenFromTheCharactersOwnSide) {
    // The same way in the world is half a turn apart for the two sides: +x is 0.25 for Bottom and
    // 0.75 for Top. The loop also converts each direction back, so both functions must agree on
    // the convention.
    const struct {
        glm::vec3 way;
        PlayerCourtSides side;
        float direction;
    } cases[] = {{{1, 0, 0}, Bottom, 0.25f},
                 {{1, 0, 0}, Top, 0.75f},
                 {{0, 0, -1}, Bottom, 0.5f},
                 {{0, 0, -1}, Top, 0},
                 {{-1, 0, 1}, Bottom, 0.875f}};
    for (const auto& c : cases) {
        SCOPED_TRACE(c.direction);
        const glm::vec3 from{3, 0, 4};
        EXPECT_NEAR(CalculateAngleToTargetPos(from, from + c.way, c.side), c.direction, 1e-6f);
        EXPECT_NEAR(glm::distance(TennisDirectionToNormalizedVector(c.direction, c.side), engine::Normalize(c.way)), 0,
                    1e-6f);
    }
    EXPECT_FLOAT_EQ(CalcDirectionToNet({0, 90, 0}, Top), 0.75f);
    EXPECT_FLOAT_EQ(RecalculateDirectionAccordingToBodyOrientation(0.75f, 0.25f), 0.5f);
}

TEST(AnimationUtils, TheTwoDifferencesDisagreeAcrossTheNetDirection) {
    // Across the seam the short way is 0.1 + 0.1 = 0.2. The second function gives 0.3 for the same
    // pair, so swapping one for the other changes results.
    EXPECT_NEAR(DirectionsDiff(0.9f, 0.1f), 0.2f, 1e-6f);
    EXPECT_NEAR(CaclDirectionDifference(0.9f, 0.1f), 0.3f, 1e-6f);
}

TEST(AnimationUtils, ADirectionBelongsToTheNearestSector) {
    // Sectors are eighths centred on their direction, so the borders lie at odd sixteenths and
    // belong to the upper sector: 0.0625 is already 1, and 0.9375 comes round to 0.
    const std::pair<float, int> cases[] = {{0.06f, 0},   {0.0625f, 1}, {0.5f, 4}, {0.93f, 7},
                                           {0.9375f, 0}, {-3, 0},      {7, 0}};
    for (const auto& [direction, sector] : cases) EXPECT_EQ(GetDirectionType(direction), sector) << direction;
    // 0.4 * 4 is 1.6, which rounds to 2.
    EXPECT_EQ(GetSector(0.4f, 4), 2);
}

TEST(AnimationUtils, FiveSwingsDoNotCountAsShotMovements) {
    for (const MovementState state : engine::EnumValues<MovementState>()) {
        const int value = static_cast<int>(state);
        // The numeric values of the enum are part of the check, so inserting a state in the middle
        // shifts the range and fails here.
        const bool expected = (value >= 12 && value <= 57 && value != 30 && value != 44 && value != 45) || value == 87;
        EXPECT_EQ(IsShotMovement(state), expected) << value;
    }
}

TEST(AnimationUtils, AKeyThatIsMovedInTimeIsSortedIn) {
    engine::Curve curve{{0, 1, 2, 3}, {0.5f, 4}, {1, 5}};
    // The key moves from 0 past the one at 0.5 and so becomes the second, keeping its value and
    // tangents. Its time 0.75 scaled to a maximum of 2 is the 1.5 below.
    ModifyKeyTime(curve, 0, 0.75f);
    EXPECT_EQ(curve.Keys()[1], (engine::Keyframe{0.75f, 1, 2, 3}));
    EXPECT_EQ(GetKeyValueFromNormalizedWithMaxValue(curve, 1, 2), 1.5f);
}

TEST(AnimationExtentions, ALoopBeginsAgainAndAOneShotStaysAtItsEnd) {
    engine::StateInfo state{.NormalizedTime = 1.25f, .Length = 4, .Speed = 2, .Loop = true};
    // The whole loop is dropped from 1.25, and 0.25 * 4 / 2 is 0.5. The time to the end is 0.75 *
    // 4 = 3, without the speed.
    EXPECT_EQ(AnimationExtentions::GetAnimationStateTime(state), 0.5f);
    EXPECT_EQ(AnimationExtentions::GetAnimationStateTimeToEnd(state), 3);

    state.Loop = false;
    EXPECT_EQ(AnimationExtentions::GetAnimationStateTime(state), 2);
    EXPECT_EQ(AnimationExtentions::GetAnimationStateTimeToEnd(state), 0);
}

// The number of steps is whole and at least one. From 0.9 to 0.1 is 0.2 across the seam, in 0.1 /
// 0.02 = 5 steps of 0.04. A time of 0.05 gives 2 steps, not 2.5, and 0.01 still gives one, which
// lands on the target.
TEST(AngleBlender, ItTurnsTheShorterWayInWholeSteps) {
    const struct {
        float from, to, seconds;
        std::vector<float> angles;
    } cases[] = {{0.9f, 0.1f, 0.1f, {0.94f, 0.98f, 0.02f, 0.06f, 0.1f}},
                 {0.1f, 0.7f, 0.05f, {0.9f, 0.7f}},
                 {0.4f, 0.2f, 0.05f, {0.3f, 0.2f}},
                 {0.4f, 0.2f, 0.01f, {0.2f}}};
    for (const auto& c : cases) {
        SCOPED_TRACE(testing::Message() << c.from << " to " << c.to << " in " << c.seconds);
        AngleBlender blender;
        blender.Init(c.from, c.to, c.seconds, 0.02f);
        for (const float angle : c.angles) {
            EXPECT_FALSE(blender.IsBlendComplete);
            EXPECT_NEAR(blender.GetNextAngle(), angle, 1e-5f);
        }
        EXPECT_TRUE(blender.IsBlendComplete);
        EXPECT_EQ(blender.GetNextAngle(), c.to);
    }
}
