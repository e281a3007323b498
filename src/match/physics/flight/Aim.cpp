#include "match/physics/flight/Aim.h"

#include "match/physics/flight/PhysicConsts.h"

namespace flight {
namespace {

using Rescue = AimedFlight::Rescue;

void Solve(AimHintInfo& solver) {
    for (int step = 0; step < AimHintInfo::maxSteps; ++step) solver.refine();
}

AimedFlight ResultOf(const AimHintInfo& solver, Rescue rescue) {
    return {.Segment = *solver.result(),
            .Error = solver.resultError(),
            .HitSpeed = glm::length(solver.info0().velocity),
            .RescuedBy = rescue,
            .GuessedVelocity = solver.velocity(),
            .Spin = solver.wm()};
}

bool LandsBeforeNet(const Trajectory& segment) {
    return segment.begin().position.z * segment.end().position.z > 0;
}

/// The solver can also end in a flight that could be flown, but that no racket would give.
bool IsPlayable(const Trajectory& segment, const LaunchLimits& limits) {
    constexpr float GreatestOverspeed = 1.5f;

    const bool leavesAwayFromNet = segment.speed().z * segment.begin().position.z > 0;
    return segment.IsSound() && !leavesAwayFromNet && glm::length(segment.speed()) <= GreatestOverspeed * limits.vMax;
}

/// The solver tests the height at the request's net point, which for a lob is its top and not the net.
void StopAtNet(Trajectory& segment) {
    if (segment.EndsAboveGround() || LandsBeforeNet(segment)) return;

    const Trajectory::NetHit crossing = segment.netHeight(0);
    if (crossing.height < PhysicConsts::netHeight) segment.setNetHitting(crossing.time);
}

/// Takes as long as a lob, and longer where the net asks for it.
AimedFlight Lofted(const glm::vec3& start, const glm::vec3& aim) {
    constexpr float ShortestDuration = 1.5f;
    constexpr float LongestDuration = 4;
    constexpr float HeightOverNet = PhysicConsts::netHeight + 0.5f;

    float duration = ShortestDuration;
    const float beforeNet = start.z / (start.z - aim.z);
    if (beforeNet > 0 && beforeNet < 1) {
        const float riseAboveChord = engine::Max(HeightOverNet - start.y * (1 - beforeNet), 0);
        const float needed = std::sqrt(2 * riseAboveChord / (Gravity * beforeNet * (1 - beforeNet)));
        duration = engine::Clamp(needed, ShortestDuration, LongestDuration);
    }

    const Trajectory segment = Trajectory::Parabola(start, aim, duration);
    return {.Segment = segment,
            .Error = glm::distance(segment.end().position, aim),
            .HitSpeed = glm::length(segment.speed()),
            .RescuedBy = Rescue::Lofted,
            .GuessedVelocity = segment.speed(),
            .Spin = 0};
}

AimedFlight Rescued(AimRequest request) {
    request.Limits.topSpinMax = request.Limits.underSpinMax = 0;
    AimHintInfo solver(request);
    Solve(solver);
    if (IsPlayable(*solver.result(), request.Limits) && LandsBeforeNet(*solver.result()))
        return ResultOf(solver, Rescue::ShortOfNet);

    solver.checkNetHeight();
    return IsPlayable(*solver.result(), request.Limits) ? ResultOf(solver, Rescue::WithoutSpin)
                                                        : Lofted(request.Start, solver.aim());
}

}  // namespace

AimedFlight Aim(const AimRequest& request) {
    AimHintInfo solver(request);
    Solve(solver);
    solver.checkNetHeight();
    AimedFlight aimed =
        IsPlayable(*solver.result(), request.Limits) ? ResultOf(solver, Rescue::None) : Rescued(request);
    StopAtNet(aimed.Segment);

    // The solver may lose itself after it has found a good flight.
    if (!std::isfinite(aimed.HitSpeed)) aimed.HitSpeed = glm::length(aimed.Segment.speed());
    return aimed;
}

}  // namespace flight
