#include "engine/SimMath.h"

#include <algorithm>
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

// Each series is cut where its next term falls below a millionth of a float's last bit.
constexpr auto SineSeries = InverseFactorials<7>(1, 2);
constexpr auto CosineSeries = InverseFactorials<8>(0, 2);
constexpr auto ExponentialSeries = InverseFactorials<12>(0, 1);
constexpr auto ArctangentSeries = InverseOddNumbers<6>();
constexpr auto LogarithmSeries = InverseOddNumbers<9>();

template <std::size_t Count> double Polynomial(const std::array<double, Count>& coefficients, double x) {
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

double Exponential(double x) {
    constexpr double BeyondEveryFloat = 200;

    if (std::isnan(x)) return NotANumber;
    x = std::clamp(x, -BeyondEveryFloat, BeyondEveryFloat);

    const int doublings = Nearest(x * (1 / Ln2));
    const auto scale = std::bit_cast<double>(static_cast<std::uint64_t>(doublings + ExponentBias) << MantissaBits);
    return scale * Polynomial(ExponentialSeries, x - doublings * Ln2);
}

double Logarithm(double x) {
    if (x == 0) return -Infinity;
    if (x == Infinity) return Infinity;
    if (!(x > 0)) return NotANumber;

    int doublings = 0;
    double mantissa = std::frexp(x, &doublings);
    if (mantissa < std::numbers::sqrt2 / 2) {
        mantissa *= 2;
        --doublings;
    }
    const double ratio = (mantissa - 1) / (mantissa + 1);
    return doublings * Ln2 + 2 * ratio * Polynomial(LogarithmSeries, ratio * ratio);
}

}  // namespace

float Sin(float radians) {
    const auto [quarters, rest] = Reduce(radians);
    return static_cast<float>(Sine(quarters, rest));
}

float Cos(float radians) {
    const auto [quarters, rest] = Reduce(radians);
    return static_cast<float>(Sine(quarters + 1, rest));
}

float Tan(float radians) {
    const auto [quarters, rest] = Reduce(radians);
    return static_cast<float>(Sine(quarters, rest) / Sine(quarters + 1, rest));
}

SineAndCosine SinCos(float radians) {
    const auto [quarters, rest] = Reduce(radians);
    return {static_cast<float>(Sine(quarters, rest)), static_cast<float>(Sine(quarters + 1, rest))};
}

float Asin(float sine) {
    return static_cast<float>(Arctangent(sine, OtherLeg(sine)));
}

float Acos(float cosine) {
    return static_cast<float>(Arctangent(OtherLeg(cosine), cosine));
}

float Atan(float tangent) {
    return static_cast<float>(Arctangent(tangent, 1));
}

float Atan2(float y, float x) {
    return static_cast<float>(Arctangent(y, x));
}

float Exp(float x) {
    return static_cast<float>(Exponential(x));
}

float Log(float x) {
    return static_cast<float>(Logarithm(x));
}

float Pow(float base, float exponent) {
    if (exponent == 0 || base == 1) return 1;
    if (exponent == 2) return base * base;

    const bool isWhole = std::trunc(exponent) == exponent;
    if (base < 0 && !isWhole) return std::numeric_limits<float>::quiet_NaN();

    const auto size = static_cast<float>(Exponential(exponent * Logarithm(std::abs(base))));
    const bool isNegative = std::signbit(base) && std::abs(std::fmod(exponent, 2.0f)) == 1;
    return isNegative ? -size : size;
}

}  // namespace engine::SimMath
