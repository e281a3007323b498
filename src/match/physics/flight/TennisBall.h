#pragma once

#include "match/physics/flight/BounceSurface.h"
#include "match/physics/flight/GeometricInfo.h"

namespace flight {

/// What air, ground and net do to the ball.
struct TennisBall {
    static constexpr float mass = 0.057f;
    static constexpr float radius = 0.033f;
    static constexpr float I = mass * 0.55f * radius * radius;  ///< moment of inertia
    /// Air density times cross-section over twice the mass. 3.41459 is not pi, but all tuning rests on it.
    static constexpr float Cdf1 = radius * 3.41459f * radius * 1.21f / (mass + mass);

    /// Gravity, drag and the lift of the spin together.
    static glm::vec3 acceleration(const glm::vec3& velocity, const glm::vec3& omega);

    static bool IsInPlaneOfNet(const glm::vec3& position);
    /// Whether a flight that ends here has hit the net; everything else is the ground.
    static bool IsNetContact(const glm::vec3& position);

    /// The state just after the contact, with net or ground, at which a flight has ended.
    static GeometricInfo bounce(const GeometricInfo& arriving, const BounceSurface& surface);
};

}  // namespace flight
