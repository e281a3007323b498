#pragma once

#include "core/types/SurfaceType.h"

namespace flight {

/// How a court throws the ball back.
struct BounceSurface {
    struct Coefficients {
        float StaticFriction;
        float ImpactRestitution;
    };

    /// Set by the difficulty tuning; they are added to the coefficients of surfaces made from then on.
    static inline float StaticFrictionModifier = 0;
    static inline float ImpactRestitutionModifier = 0;

    /// Throws for a value that names no surface.
    static Coefficients GetStaticFrictionCoeffAndImpactRestitutionCoeffForSurfaceType(SurfaceType type);

    explicit BounceSurface(SurfaceType type);

    float muS;  ///< static friction
    float muD;  ///< sliding friction
    float e;    ///< restitution
};

}  // namespace flight
