/*
 * Looks up base friction and restitution for a court surface, and the constructor turns them into
 * the three numbers that a bounce works with.
 */
#include "match/physics/flight/BounceSurface.h"

#include "engine/base/Exception.h"

namespace flight {

BounceSurface::Coefficients BounceSurface::GetStaticFrictionCoeffAndImpactRestitutionCoeffForSurfaceType(
    SurfaceType type) {
    // The two long numbers lie one bit beside 0.55 and 0.77, and recordings depend on that bit.
    switch (type) {
        case SurfaceType::Clay: return {.StaticFriction = 0.549999952f, .ImpactRestitution = 0.8f};
        case SurfaceType::Acrilic: return {.StaticFriction = 0.4f, .ImpactRestitution = 0.770000041f};
        case SurfaceType::Grass: return {.StaticFriction = 0.35f, .ImpactRestitution = 0.73f};
    }
    throw engine::Exception("not implemented");
}

BounceSurface::BounceSurface(SurfaceType type) {
    constexpr float SlidingShareOfFriction = 0.75f;

    const Coefficients base = GetStaticFrictionCoeffAndImpactRestitutionCoeffForSurfaceType(type);
    // Sliding friction is derived after the modifier is added, so it moves along: clay at 0.55
    // with a modifier of 0.05 gives 0.6 static and 0.45 sliding.
    muS = base.StaticFriction + StaticFrictionModifier;
    muD = muS * SlidingShareOfFriction;
    e = base.ImpactRestitution + ImpactRestitutionModifier;
}

}  // namespace flight
