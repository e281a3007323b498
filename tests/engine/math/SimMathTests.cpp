#include <gtest/gtest.h>

#include <bit>
#include <cmath>

#include "engine/math/Math.h"

namespace {

using namespace engine;

std::int64_t BitsApart(float a, float b) {
    if (a == b || (std::isnan(a) && std::isnan(b))) return 0;
    return std::abs(std::int64_t{std::bit_cast<std::int32_t>(a)} - std::bit_cast<std::int32_t>(b));
}

TEST(SimMath, AgreesWithTheCorrectlyRoundedResultToTheLastBitOrNearlySo) {
    const struct {
        const char* name;
        float (*ours)(float);
        double (*exact)(double);
        float from, to;
    } cases[] = {
        {"sin", SimMath::Sin, std::sin, -700, 700},
        {"cos", SimMath::Cos, std::cos, -700, 700},
        {"tan", SimMath::Tan, std::tan, -10, 10},
        {"asin", SimMath::Asin, std::asin, -1, 1},
        {"acos", SimMath::Acos, std::acos, -1, 1},
        {"log", SimMath::Log, std::log, 0, 1000},
        {"log near 1", SimMath::Log, std::log, 0.99f, 1.01f},
        {"root", [](float x) { return SimMath::Pow(x, 0.4f); }, [](double x) { return std::pow(x, 0.4f); }, 0, 1e6f},
        {"power", [](float y) { return SimMath::Pow(0.3f, y); }, [](double y) { return std::pow(0.3f, y); }, -60, 60},
        {"atan2", [](float y) { return SimMath::Atan2(y, -2); }, [](double y) { return std::atan2(y, -2); }, -9, 9},
    };
    constexpr int Samples = 100'000;
    for (const auto& c : cases) {
        SCOPED_TRACE(c.name);
        int different = 0;
        for (int i = 0; i <= Samples; ++i) {
            const float x = Lerp(c.from, c.to, static_cast<float>(i) / Samples);
            const std::int64_t apart = BitsApart(c.ours(x), static_cast<float>(c.exact(x)));
            ASSERT_LE(apart, 1) << "at " << x;
            different += apart;
        }
        EXPECT_LE(different, Samples / 2000);
    }
}

TEST(SimMath, TheDoubleFormsAreExactToAFewBits) {
    for (double x = -1; x <= 1; x += 0.001) {
        EXPECT_NEAR(SimMath::Sin(3 * x), std::sin(3 * x), 5e-16);
        EXPECT_NEAR(SimMath::Cos(3 * x), std::cos(3 * x), 5e-16);
        EXPECT_NEAR(SimMath::Tan(x), std::tan(x), 1e-15);
        EXPECT_NEAR(SimMath::Asin(x), std::asin(x), 1e-15);
    }
}

TEST(SimMath, ZerosInfinitiesAndNaNAreTreatedAsByTheCLibrary) {
    const float special[] = {0.0f, -0.0f, 1, -1, 2, 3, -3, 0.5f, 1e-40f, 1e30f, Infinity, -Infinity, std::nanf("")};
    for (const float a : special) {
        EXPECT_LE(BitsApart(SimMath::Log(a), std::log(a)), 1) << a;
        EXPECT_LE(BitsApart(SimMath::Asin(a), std::asin(a)), 1) << a;
        EXPECT_EQ(std::isnan(SimMath::Sin(a)), !std::isfinite(a)) << a;
        for (const float b : special) {
            EXPECT_LE(BitsApart(SimMath::Atan2(a, b), std::atan2(a, b)), 1) << a << ", " << b;
            EXPECT_LE(BitsApart(SimMath::Pow(a, b), std::pow(a, b)), 1) << a << " ^ " << b;
        }
    }
    EXPECT_EQ(SimMath::Sin(Pi), -8.742278e-8f);
}

}  // namespace
