/*
 * Guards the repeatability of the match's random numbers, and the mapping of values onto a Range.
 * A RandomGenerator is fixed by its seed and the number of draws made, and a draw also reseeds
 * Random::Shared, so both are compared. Random::Cosmetic must stay apart from them.
 */
#include <gtest/gtest.h>

#include <limits>
#include <set>

#include "core/util/RandomGenerator.h"
#include "core/util/Range.h"
#include "engine/base/Exception.h"
#include "engine/math/Random.h"

using engine::Random;

namespace {

/// The stream's value behind the next draw.
std::int32_t NextStreamValue(RandomGenerator& generator) {
    // The drawn result is dropped; what matters is the seed that the draw leaves in the shared
    // generator.
    generator.GetRandomValue();
    return Random::Shared.Seed();
}

TEST(RandomGenerator, TheStreamsOfRecordedSeedsNeverChange) {
    const struct {
        std::int32_t Seed, Values[3];
    } cases[] = {{42, {1434747710, 302596119, 269548474}},
                 {-42, {1434747710, 302596119, 269548474}},
                 {1'000'000'000, {1965755388, 874852998, 527432995}}};
    for (const auto& c : cases) {
        RandomGenerator generator(c.Seed);
        for (const std::int32_t value : c.Values) {
            EXPECT_EQ(NextStreamValue(generator), value) << c.Seed;
            // Cosmetic draws in between must not move the recorded stream.
            for (int i = 0; i < 100; ++i) Random::Cosmetic.Value();
        }
    }

    // Starts as if 999 draws had been made, so the next one is the thousandth.
    RandomGenerator late(1'000'000'000, 999);
    EXPECT_EQ(NextStreamValue(late), 2029870213);

    using Limits = std::numeric_limits<std::int32_t>;
    // The smallest int32 has no positive counterpart, so it has to share the stream of the
    // largest.
    EXPECT_EQ(SubtractiveStream(Limits::min()).Next(), SubtractiveStream(Limits::max()).Next());
}

TEST(RandomGenerator, SeedAndIterationRepeatEveryLaterDrawAndTheSharedPicksBehindIt) {
    RandomGenerator played(7);
    played.GetRandomBool();
    played.GetRandomValueInsideUnitCircle();
    played.Range(0, 10);
    RandomGenerator replayed(played.Seed(), played.Iteration());
    // The bool, the point in the circle and the range count as one draw each.
    EXPECT_EQ(replayed.Iteration(), 3);

    const auto draws = [](RandomGenerator& generator) {
        // Braces evaluate from left to right, so the shared value is taken after the draw that
        // reseeds it.
        return std::array{generator.Range(-1.0f, 1.0f), Random::Shared.Value()};
    };
    EXPECT_EQ(draws(played), draws(replayed));
    EXPECT_EQ(RandomGenerator(7, -5).Iteration(), 0);
}

TEST(RandomGenerator, DrawsFillTheirRangesEvenly) {
    RandomGenerator generator(1);
    constexpr int Count = 20'000;
    std::map<int, int> integers;
    int inInnerCircle = 0;
    float sum = 0;
    for (int i = 0; i < Count; ++i) {
        ++integers[generator.Range(-2, 2)];
        sum += generator.Range(3.0f, 5.0f);
        const float radius = glm::length(generator.GetRandomValueInsideUnitCircle());
        ASSERT_LE(radius, 1);
        inInnerCircle += radius < 0.5f;
    }

    for (const int value : {-2, -1, 0, 1}) EXPECT_NEAR(integers[value], Count / 4, 250);
    EXPECT_EQ(integers.size(), 4u);
    EXPECT_NEAR(sum / Count, 4, 0.02);
    // Half the radius encloses a quarter of the area; drawing the radius itself evenly would put
    // half of the points there.
    EXPECT_NEAR(inInnerCircle, Count / 4, 250);
}

TEST(Range, MapsAndClamps) {
    const Range range(10, 20);
    EXPECT_EQ(range.Map(1, 0, 4), 12.5f);
    EXPECT_EQ(range.Map(0, 0, 4, /*revert*/ true), 20);
    EXPECT_EQ(range.Map(9, 0, 4), 20);
    EXPECT_EQ(range.GetValueFromNormalazedValue(1.5f), 20);
    EXPECT_EQ(range.GetValueFromNormalazedValue(0.25f, /*invert*/ true), 17.5f);
    EXPECT_EQ(range.MapValueNormalized(12.5f), 0.25f);
    EXPECT_EQ(range.MapValueNormalized(0), 0);
    // An empty source range gives the lower end of the target instead of a division by zero.
    EXPECT_EQ(Range::GetRangeRelativeValue(5, 3, 3, 10, 20), 10);
    EXPECT_EQ(Range::GetRangeRelativeValue(-4, 10, 0, 1, 2), 2);
}

TEST(Range, MustNotBeEmpty) {
    // NaN makes every ordered comparison false, so a plain test for max <= min would let it
    // through.
    for (const float max : {1.0f, 0.0f, std::numeric_limits<float>::quiet_NaN()})
        EXPECT_THROW(Range(1, max), engine::Exception);
}

}  // namespace
