#include "match/physics/flight/Trajectory.h"

#include <algorithm>

#include "match/physics/flight/PhysicConsts.h"
#include "match/physics/flight/TennisBall.h"

namespace flight {
namespace {

/// An end this near to the ground lies on it.
constexpr float GroundTolerance = 0.01f;

float FallTimeWithoutAir(const GeometricInfo& start) {
    const float rise = start.velocity.y;
    return (std::sqrt(rise * rise + 2 * Gravity * start.position.y) + rise) / Gravity;
}

}  // namespace

Trajectory Trajectory::ToGround(const GeometricInfo& start, float expectedDuration) {
    Trajectory segment;
    segment.integrate5(start, expectedDuration < 0.001 ? FallTimeWithoutAir(start) : expectedDuration);
    segment.refine();
    return segment;
}

Trajectory Trajectory::Parabola(const glm::vec3& from, const glm::vec3& to, float duration) {
    Trajectory segment;
    segment._begin = {from, (to - from) / duration - PhysicConsts::gravity * (duration / 2), {}};
    segment._powers = {from, segment._begin.velocity, PhysicConsts::gravity};
    segment.EndAt(duration);
    return segment;
}

Trajectory Trajectory::AfterBounce(const BounceSurface& surface) const {
    const GeometricInfo start = TennisBall::bounce(_end, surface);
    const Trajectory segment = ToGround(start);
    // After a hard smash the ball stays up so long that the polynomial runs away before it has come down.
    return segment.IsSound() ? segment : Stepped(start);
}

Trajectory Trajectory::Stepped(const GeometricInfo& start) {
    constexpr float Step = 0.02f;
    constexpr float LongestDuration = 10;

    glm::vec3 position = start.position;
    glm::vec3 velocity = start.velocity;
    float duration = 0;
    do {
        const glm::vec3 change = TennisBall::acceleration(velocity, start.omega) * Step;
        position += (velocity + change / 2.0f) * Step;
        velocity += change;
        duration += Step;
    } while (position.y > 0 && duration < LongestDuration);

    // The cubic that leaves and arrives as the stepped flight does.
    const glm::vec3 mean = (engine::Flat(position) - start.position) / duration;
    Trajectory segment;
    segment._begin = start;
    segment._powers = {start.position, start.velocity,
                       (3.0f * mean - 2.0f * start.velocity - velocity) * (2 / duration),
                       (start.velocity + velocity - 2.0f * mean) * (6 / (duration * duration))};
    segment.EndAt(duration);
    return segment;
}

void Trajectory::integrate5(const GeometricInfo& start, float duration) {
    const auto accelerationAfter = [&start](const glm::vec3& acceleration, float time) {
        return TennisBall::acceleration(start.velocity + acceleration * time, start.omega);
    };
    const float h = duration * 0.5f;
    const glm::vec3 a1 = TennisBall::acceleration(start.velocity, start.omega);
    const glm::vec3 a2 = accelerationAfter(a1, h);
    const glm::vec3 a3 = accelerationAfter(a2, h);
    const glm::vec3 a4 = accelerationAfter(a3, h);
    const glm::vec3 a5 = accelerationAfter(a4, duration);

    _begin = start;
    _powers = {start.position,
               start.velocity,
               a1,
               (a2 - a1) / h,
               (a3 - a2) / (h * h),
               (a4 - a3) / (h * (h * h)),
               (a5 - a4 * 2.0f + a1) / (duration * (h * (h * h)))};
    _bTime = duration;
}

void Trajectory::refine() {
    for (int round = 0; round < maxIter; ++round) {
        _end = evaluate(_bTime);
        _bTime -= _end.position.y / _end.velocity.y;
        if (std::abs(_end.position.y) < 0.001) break;
    }
}

inline glm::vec3 Trajectory::Series(int first, float time) const {
    glm::vec3 sum = _powers[first];
    float factor = time;
#pragma GCC unroll order
    for (int i = 1; i <= order; ++i) {
        sum += _powers[first + i] * factor;
        factor = factor * time / static_cast<float>(i + 1);
    }
    return sum;
}

GeometricInfo Trajectory::evaluate(float time) const {
    return {Series(0, time), Series(1, time), _begin.omega};
}

glm::vec3 Trajectory::evaluatePos(float time) const {
    return Series(0, time);
}

Trajectory::NetHit Trajectory::netHeight(float z) const {
    float time = (z - _powers[0].z) / _powers[1].z;
    glm::vec3 position = evaluatePos(time);
    for (int round = 0; round < maxIter; ++round) {
        time += (z - position.z) / Series(1, time).z;
        position = evaluatePos(time);
        if (std::abs(position.z - z) < 0.01) break;
    }
    return {position.y, time};
}

void Trajectory::EndAt(float time) {
    _bTime = time;
    _end = evaluate(time);
}

bool Trajectory::EndsAboveGround() const {
    return _end.position.y > GroundTolerance;
}

bool Trajectory::IsSound() const {
    const bool isFinite = std::ranges::all_of(_powers, engine::IsFinite) && engine::IsFinite(_end.position) &&
                          engine::IsFinite(_end.velocity) && std::isfinite(_bTime);
    if (!isFinite || _bTime <= 0 || _end.position.y < -GroundTolerance) return false;

    if (!EndsAboveGround()) return _end.velocity.y < 0;
    return TennisBall::IsInPlaneOfNet(_end.position) && _end.position.y < PhysicConsts::netHeight;
}

}  // namespace flight
