#pragma once

#include <cmath>

/// Sines, powers and their like with the same bits on every machine; angles in radians.
///
/// The C library's versions differ in the last bit from one processor to the next, which is enough to send a replay
/// another way. These use nothing but the four basic operations and the square root, which IEEE 754 fixes exactly.
/// They work in double and round once, so they agree with the C library's to the last bit or nearly so.
namespace engine::SimMath {

struct SineAndCosine {
    float Sin;
    float Cos;
};

float Sin(float radians);
float Cos(float radians);
float Tan(float radians);
SineAndCosine SinCos(float radians);

/// NaN outside -1..1.
float Asin(float sine);
float Acos(float cosine);
float Atan2(float y, float x);

/// The natural logarithm.
float Log(float x);
float Pow(float base, float exponent);

/// For the few formulas that work in double; within a few last bits of the C library's.
double Sin(double radians);
double Cos(double radians);
double Tan(double radians);
double Asin(double sine);

}  // namespace engine::SimMath
