#pragma once

#include "match/physics/flight/AimHintInfo.h"

namespace flight {

/// A strike worked out: its first segment, which is always sound.
struct AimedFlight {
    /// From far behind the net the solver can end in nonsense. Then these are tried, in this order.
    enum class Rescue { None, WithoutSpin, ShortOfNet, Lofted };

    Trajectory Segment;
    float Error;     ///< how far from the aim it lands; `AimHintInfo::NeverAccepted` when it does not clear the net
    float HitSpeed;  ///< the launch speed that was tried last
    Rescue RescuedBy;

    // For diagnostics.
    glm::vec3 GuessedVelocity;
    float Spin;  ///< topspin above zero, underspin below
};

AimedFlight Aim(const AimRequest& request);

}  // namespace flight
