#include "match/physics/flight/TennisBall.h"

#include "match/physics/flight/PhysicConsts.h"

namespace flight {
namespace {

/// Added to divisors that may be zero.
constexpr float Tiny = 1e-9f;

/// 0.55 + 1 / (22.5 + 4.2 x^2.5)^0.4, where x is the ball's speed over the speed at which its skin turns.
float DragCoefficient(float inverseSpinRatio) {
    constexpr float WithoutSpin = 0.55f;
    // From here on the share of the spin is lost in rounding, so flat shots need no powers.
    constexpr float SpinlessFrom = 1e8f;
    if (inverseSpinRatio > SpinlessFrom) return WithoutSpin;

    const double x = inverseSpinRatio;
    const auto toTheTwoAndAHalf = static_cast<float>(x * x * std::sqrt(x));
    return 1 / engine::SimMath::Pow(toTheTwoAndAHalf * 4.2f + 22.5f, 0.4f) + WithoutSpin;
}

GeometricInfo DropFromNet(const GeometricInfo& arriving) {
    constexpr float Damping = 20;

    const glm::vec3& v = arriving.velocity;
    return {arriving.position, glm::vec3(v.x, v.y, -v.z) / Damping, {}};
}

GeometricInfo BounceOffGround(const GeometricInfo& arriving, const BounceSurface& surface) {
    constexpr float Mass = TennisBall::mass;
    constexpr float Radius = TennisBall::radius;
    constexpr float SpinPerImpulse = Radius / TennisBall::I;

    const auto& [position, v, w] = arriving;
    const glm::vec3 slip(v.x + w.z * Radius, 0, v.z - w.x * Radius);
    const float slipSpeed = glm::length(slip) + Tiny;
    const float push = std::abs(Mass * ((surface.e + 1) * v.y));
    const float friction = engine::Min(slipSpeed * Mass * surface.muD, push * surface.muS);
    const float perSlip = friction / -slipSpeed;
    const glm::vec3 impulse(slip.x * perSlip, push, slip.z * perSlip);
    return {position, v + impulse / Mass, {w.x - impulse.z * SpinPerImpulse, w.y, impulse.x * SpinPerImpulse + w.z}};
}

}  // namespace

glm::vec3 TennisBall::acceleration(const glm::vec3& velocity, const glm::vec3& omega) {
    constexpr double LeastSpinThatLifts = 0.1;

    const float speed = glm::length(velocity);
    const float spin = glm::length(omega);
    const float inverseSpinRatio = speed / (spin * radius + Tiny);
    const float drag = speed * (Cdf1 * DragCoefficient(inverseSpinRatio));
    const glm::vec3 withoutLift = PhysicConsts::gravity - velocity * drag;
    if (!(spin > LeastSpinThatLifts)) return withoutLift;

    const glm::vec3 across = glm::cross(velocity, omega);
    const float liftCoefficient = 1 / (inverseSpinRatio + 2);
    return withoutLift - across * (speed * (liftCoefficient * drag) / (glm::length(across) + Tiny));
}

bool TennisBall::IsInPlaneOfNet(const glm::vec3& position) {
    return std::abs(position.z) < 0.05;
}

bool TennisBall::IsNetContact(const glm::vec3& position) {
    constexpr float FootOfNet = 0.1f;
    return IsInPlaneOfNet(position) && position.y > FootOfNet && position.y < PhysicConsts::netHeight;
}

GeometricInfo TennisBall::bounce(const GeometricInfo& arriving, const BounceSurface& surface) {
    return IsNetContact(arriving.position) ? DropFromNet(arriving) : BounceOffGround(arriving, surface);
}

}  // namespace flight
