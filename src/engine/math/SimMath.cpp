#include "engine/math/SimMath.h"

#include <array>
#include <bit>
#include <cstdint>
#include <limits>
#include <numbers>

namespace engine::SimMath {
namespace {

constexpr double Pi = std::numbers::pi;
constexpr double Ln2 = std::numbers::ln2;
constexpr double Infinity = std::numeric_limits<double>::infinity();
constexpr double NotANumber = std::numeric_limits<double>::quiet_NaN();

constexpr int MantissaBits = 52;
constexpr int ExponentBias = 1023;

/// 1/first!, 1/(first + stride)!, ...
template <std::size_t Count> constexpr std::array<double, Count> InverseFactorials(int first, int stride) {
    std::array<double, Count> terms{};
    double factorial = 1;
    int n = 0;
    for (std::size_t i = 0; i < Count; ++i) {
        while (n < first + static_cast<int>(i) * stride) factorial *= ++n;
        terms[i] = 1 / factorial;
    }
    return terms;
}

/// 1, 1/3, 1/5, ...
template <std::size_t Count> constexpr std::array<double, Count> InverseOddNumbers() {
    std::array<double, Count> terms{};
    for (std::size_t i = 0; i < Count; ++i) terms[i] = 1.0 / static_cast<double>(2 * i + 1);
    return terms;
}

// Each series is cut where its next term falls below the last bit of a double.
constexpr auto SineSeries = InverseFactorials<9>(1, 2);
constexpr auto CosineSeries = InverseFactorials<9>(0, 2);
constexpr auto ArctangentSeries = InverseOddNumbers<7>();

template <std::size_t Count> constexpr double Polynomial(const std::array<double, Count>& coefficients, double x) {
    double sum = coefficients.back();
    for (std::size_t i = Count - 1; i-- > 0;) sum = sum * x + coefficients[i];
    return sum;
}

int Nearest(double x) {
    return static_cast<int>(x + std::copysign(0.5, x));
}

/// An angle as whole quarter turns and a rest of at most an eighth of a turn.
struct ReducedAngle {
    int Quarters;
    double Rest;
};

ReducedAngle Reduce(double radians) {
    // Pi/2 in two parts; the first has few enough bits that its product with the count of quarters is exact.
    constexpr double QuarterHigh = 0x1.921fb544p0;
    constexpr double QuarterLow = 6.077100506506192e-11;
    constexpr double ExactUpTo = 1e6;

    if (!std::isfinite(radians)) return {0, NotANumber};
    if (std::abs(radians) > ExactUpTo) radians = std::fmod(radians, 2 * Pi);

    const int quarters = Nearest(radians * (2 / Pi));
    return {quarters, radians - quarters * QuarterHigh - quarters * QuarterLow};
}

double Sine(int quarters, double rest) {
    const double x = -rest * rest;
    const double value = quarters & 1 ? Polynomial(CosineSeries, x) : rest * Polynomial(SineSeries, x);
    return quarters & 2 ? -value : value;
}

/// For a tangent of 0..1: the nearest tabled angle plus the small angle that is left.
double ArctangentOfFraction(double tangent) {
    static constexpr std::array<double, 9> ArctangentOfEighths = {0.0,
                                                                  0.12435499454676144,
                                                                  0.24497866312686414,
                                                                  0.35877067027057225,
                                                                  0.4636476090008061,
                                                                  0.5585993153435624,
                                                                  0.6435011087932844,
                                                                  0.7188299996216245,
                                                                  0.7853981633974483};

    const int eighths = Nearest(tangent * 8);
    const double tabled = eighths / 8.0;
    const double rest = (tangent - tabled) / (1 + tangent * tabled);
    return ArctangentOfEighths[eighths] + rest * Polynomial(ArctangentSeries, -rest * rest);
}

double Arctangent(double y, double x) {
    if (std::isnan(x) || std::isnan(y)) return NotANumber;

    const double rise = std::abs(y);
    const double run = std::abs(x);
    double angle = rise == 0 ? 0 : Pi / 4;
    if (rise < run) angle = ArctangentOfFraction(rise / run);
    if (rise > run) angle = Pi / 2 - ArctangentOfFraction(run / rise);
    return std::copysign(std::signbit(x) ? Pi - angle : angle, y);
}

double OtherLeg(double leg) {
    return std::sqrt((1 - leg) * (1 + leg));
}

// A strike takes some hundred powers, each waiting for the one before. So logarithm and exponential look up the
// nearest of 128 values between 1 and 2, worked out by the compiler, and need only a few terms for the rest.
constexpr int TableBits = 7;
constexpr int TableSize = 1 << TableBits;
constexpr int BitsBelowTheIndex = MantissaBits - TableBits;

/// 2 to the power of i / TableSize, as bits.
constexpr auto PowersOfTwo = [] {
    constexpr auto Series = InverseFactorials<20>(0, 1);
    std::array<std::uint64_t, TableSize> table{};
    for (int i = 0; i < TableSize; ++i)
        table[i] = std::bit_cast<std::uint64_t>(Polynomial(Series, Ln2 * i / TableSize));
    return table;
}();

struct TabledLogarithm {
    double Inverse;
    double Log2;
};

/// For 1 + i / TableSize.
constexpr auto Logarithms = [] {
    constexpr auto Series = InverseOddNumbers<20>();
    std::array<TabledLogarithm, TableSize> table{};
    for (int i = 0; i < TableSize; ++i) {
        const double x = 1 + static_cast<double>(i) / TableSize;
        const double ratio = (x - 1) / (x + 1);
        table[i] = {1 / x, 2 * ratio * Polynomial(Series, ratio * ratio) / Ln2};
    }
    return table;
}();

double Exp2(double x) {
    constexpr double BeyondEveryFloat = 300;
    // Adding this rounds to a multiple of 1 / TableSize and leaves that multiple in the lowest bits.
    constexpr double Rounder = 0x1.8p52 / TableSize;
    constexpr double C1 = Ln2, C2 = C1 * Ln2 / 2, C3 = C2 * Ln2 / 3, C4 = C3 * Ln2 / 4;

    if (!(std::abs(x) < BeyondEveryFloat)) return x > 0 ? Infinity : x < 0 ? 0 : NotANumber;

    const double rounded = x + Rounder;
    const auto multiple = std::bit_cast<std::uint64_t>(rounded);
    const auto tabled =
        std::bit_cast<double>(PowersOfTwo[multiple % TableSize] + (multiple / TableSize << MantissaBits));
    const double r = x - (rounded - Rounder);
    const double r2 = r * r;
    return tabled * ((1 + C1 * r) + r2 * (C2 + C3 * r + C4 * r2));
}

double Log2(float value) {
    constexpr double C1 = 1 / Ln2, C2 = -C1 / 2, C3 = C1 / 3, C4 = -C1 / 4, C5 = C1 / 5;

    const double x = value;
    if (!(x > 0 && x < Infinity)) return x == 0 ? -Infinity : x > 0 ? Infinity : NotANumber;

    const auto bits = std::bit_cast<std::uint64_t>(x);
    const std::uint64_t nearest = (bits + (1ull << (BitsBelowTheIndex - 1))) >> BitsBelowTheIndex;
    const auto doublings = static_cast<std::int64_t>(nearest / TableSize) - ExponentBias;
    const auto mantissa = std::bit_cast<double>(bits - (static_cast<std::uint64_t>(doublings) << MantissaBits));
    const TabledLogarithm& tabled = Logarithms[nearest % TableSize];
    const double r = mantissa * tabled.Inverse - 1;
    const double r2 = r * r;
    return (static_cast<double>(doublings) + tabled.Log2 + C1 * r) + (r2 * (C2 + C3 * r) + r2 * r2 * (C4 + C5 * r));
}

/// A base below zero has a power only where the exponent is whole.
float PowerOfNegative(float base, float exponent) {
    if (base < 0 && std::isfinite(base) && std::trunc(exponent) != exponent)
        return std::numeric_limits<float>::quiet_NaN();
    const float size = Pow(-base, exponent);
    return std::abs(std::fmod(exponent, 2.0f)) == 1 ? -size : size;
}

}  // namespace

double Sin(double radians) {
    const auto [quarters, rest] = Reduce(radians);
    return Sine(quarters, rest);
}

double Cos(double radians) {
    const auto [quarters, rest] = Reduce(radians);
    return Sine(quarters + 1, rest);
}

double Tan(double radians) {
    const auto [quarters, rest] = Reduce(radians);
    return Sine(quarters, rest) / Sine(quarters + 1, rest);
}

double Asin(double sine) {
    return Arctangent(sine, OtherLeg(sine));
}

float Sin(float radians) {
    return static_cast<float>(Sin(double{radians}));
}

float Cos(float radians) {
    return static_cast<float>(Cos(double{radians}));
}

float Tan(float radians) {
    return static_cast<float>(Tan(double{radians}));
}

SineAndCosine SinCos(float radians) {
    const auto [quarters, rest] = Reduce(radians);
    return {static_cast<float>(Sine(quarters, rest)), static_cast<float>(Sine(quarters + 1, rest))};
}

float Asin(float sine) {
    return static_cast<float>(Asin(double{sine}));
}

float Acos(float cosine) {
    return static_cast<float>(Arctangent(OtherLeg(cosine), cosine));
}

float Atan2(float y, float x) {
    return static_cast<float>(Arctangent(y, x));
}

float Log(float x) {
    return static_cast<float>(Log2(x) * Ln2);
}

float Pow(float base, float exponent) {
    if (exponent == 0 || base == 1) return 1;
    if (exponent == 2) return base * base;
    if (std::signbit(base)) return PowerOfNegative(base, exponent);
    return static_cast<float>(Exp2(exponent * Log2(base)));
}

}  // namespace engine::SimMath
