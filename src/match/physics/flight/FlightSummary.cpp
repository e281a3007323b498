/*
 * Finds points on a flight by stepping towards them with Newton's method, since with air drag the
 * times have no simple formula. Each search evaluates a segment at a trial time, divides what is
 * missing by the current rate of change and tries again. The searches work in times local to one
 * segment; `create` and `closestTo` walk through the bounces and add the time already flown.
 * Scaling to game time comes last, on finished results.
 */
#include "match/physics/flight/FlightSummary.h"

#include <cmath>

#include "engine/base/Format.h"
#include "match/physics/flight/TennisBall.h"

namespace flight {
namespace {

/// The searches stop within a centimetre, or a centimetre a second.
constexpr double Tolerance = 0.01;

// `Rise` is the vertical velocity: its sign tells which side of the top the sample is on, and it
// is the slope that the Newton steps divide by.
struct HeightSample {
    float Time;
    float Height;
    float Rise;
};

HeightSample SampleAt(const Trajectory& segment, float time) {
    const GeometricInfo state = segment.evaluate(time);
    return {time, state.position.y, state.velocity.y};
}

/// Halves the segment until one side of its arc is left, and guesses the crossing on that.
std::optional<float> GuessCrossingTime(const Trajectory& segment, bool rising, float height) {
    constexpr int Halvings = 5;

    HeightSample early = SampleAt(segment, 0);
    HeightSample late = SampleAt(segment, segment.bounceTime());
    for (int round = 0; round < Halvings; ++round) {
        if ((early.Height < height) != (late.Height < height)) {
            // An arc that is already above the height can only come down through it, so there is
            // no rising crossing.
            if (rising && early.Height > height) return std::nullopt;
            // The ends lie on either side of the height and on the same side of the top, so
            // exactly one crossing is between them and halving can stop.
            if ((early.Rise > 0) == (late.Rise > 0)) break;
        }
        const HeightSample middle = SampleAt(segment, (late.Time + early.Time) * 0.5f);
        // Above the height, a rising crossing is earlier and a falling one later. Below it, both
        // are still ahead while the ball climbs, and both are past once it falls.
        const bool crossesLater = middle.Height > height ? !rising : middle.Rise > 0;
        (crossesLater ? early : late) = middle;
    }
    if (early.Height < height && late.Height < height) return std::nullopt;
    // Straight line between the two samples: 1 m at 0 s and 3 m at 0.4 s put a height of 2 m at
    // 0.2 s.
    return early.Time + (height - early.Height) * (late.Time - early.Time) / (late.Height - early.Height);
}

/// The z at which the flight counts as level with `position`.
float DepthLevelWith(const GeometricInfo& start, const glm::vec3& position) {
    // The z offset is scaled by the cosine between the heading and the direction to the position.
    // Straight ahead it stays whole; for an offset of (3, 4) and a heading along +z it is 4 * 0.8
    // = 3.2. Both lengths are divisors, so the launch must move horizontally and the position must
    // not be straight above or below the start.
    const glm::vec2 heading(start.velocity.x, start.velocity.z);
    const glm::vec2 offset(position.x - start.position.x, position.z - start.position.z);
    return start.position.z + offset.y * glm::dot(offset, heading) / (glm::length(heading) * glm::length(offset));
}

PositionInTime AtDepth(const Trajectory& segment, float z) {
    constexpr int Rounds = 9;

    float time = 0;
    GeometricInfo state = segment.evaluate(0);
    for (int round = 0; round < Rounds; ++round) {
        // Assumes the current z speed holds for the rest of the way: 10 m at 20 m/s gives 0.5 s.
        // Drag makes that fall short, hence the further rounds. The z speed must not be zero.
        time += (z - state.position.z) / state.velocity.z;
        state = segment.evaluate(time);
        if (std::abs(state.position.z - z) <= Tolerance) break;
    }
    return {state.position, time, true};
}

}  // namespace

std::string PositionInTime::ToString() const {
    return engine::Format("({0} - {1})", position, time);
}

FlightSummary FlightSummary::create(const Trajectory& first, const BounceSurface& surface, float height, int bounces) {
    Trajectory segment = first;
    float elapsed = 0;
    for (int bounce = 0; bounce < bounces; ++bounce) {
        // The duration has to be read before the segment is replaced. After flights of 1.1 s and
        // 0.8 s, a top 0.3 s into the third is reported at 2.2 s.
        elapsed += segment.bounceTime();
        segment = segment.AfterBounce(surface);
    }

    FlightSummary summary{heightCrossing(segment, true, height), heightCrossing(segment, false, height),
                          highest(segment)};
    if (summary.rising) summary.rising->time += elapsed;
    if (summary.falling) summary.falling->time += elapsed;
    summary.top.time += elapsed;
    return summary;
}

std::optional<PositionInTime> FlightSummary::heightCrossing(const Trajectory& segment, bool rising, float height) {
    constexpr int Rounds = 8;

    const std::optional<float> guess = GuessCrossingTime(segment, rising, height);
    if (!guess) return std::nullopt;

    float time = *guess;
    for (int round = 0; round < Rounds; ++round) {
        const HeightSample sample = SampleAt(segment, time);
        const float missing = height - sample.Height;
        // The sign of the slope steers the step: 0.3 m missing adds 0.05 s when rising at 6 m/s
        // and takes off 0.05 s when falling at 6 m/s. The step is made before the test, so the
        // last correction is kept.
        time += missing / sample.Rise;
        if (std::abs(missing) < Tolerance) break;
    }
    return PositionInTime{segment.evaluatePos(time), time, true};
}

PositionInTime FlightSummary::highest(const Trajectory& segment) {
    constexpr int Rounds = 8;

    float time = 0;
    GeometricInfo state = segment.evaluate(0);
    if (state.velocity.y < 0) return {state.position, 0, true};

    for (int round = 0; round < Rounds && std::abs(state.velocity.y) > Tolerance; ++round) {
        // Looks for the moment when the vertical velocity is zero. At 5 m/s upwards and an
        // acceleration of -10 the step is +0.5 s; the acceleration changes with velocity and spin,
        // so it is taken afresh each round.
        time -= state.velocity.y / TennisBall::acceleration(state.velocity, state.omega).y;
        state = segment.evaluate(time);
    }
    return {state.position, time, true};
}

PositionInTime FlightSummary::closestTo(const Trajectory& first, const BounceSurface& surface,
                                        const glm::vec3& position) {
    constexpr int BouncesFollowed = 3;

    const float z = DepthLevelWith(first.begin(), position);
    const auto passes = [z](const Trajectory& segment) {
        // Start and end on opposite sides of z give a negative product: 5 and -3 pass, 5 and 2 do
        // not. Touching z exactly counts as passing.
        return !((segment.begin().position.z - z) * (segment.end().position.z - z) > 0);
    };

    Trajectory segment = first;
    float elapsed = 0;
    for (int bounces = 0; bounces < BouncesFollowed; ++bounces) {
        if (passes(segment)) {
            PositionInTime closest = AtDepth(segment, z);
            closest.time += elapsed;
            return closest;
        }
        elapsed += segment.bounceTime();
        // No bounce after the last round, so that `segment` still is the one whose end belongs to
        // `elapsed` in the result below.
        if (bounces + 1 < BouncesFollowed) segment = segment.AfterBounce(surface);
    }
    return {segment.end().position, elapsed, false};
}

FlightSummary& FlightSummary::synteticTimeModifier(float modifier) {
    // Divides the stored times in place, so it must be applied once only: with 1.2, a time of 1.8
    // s becomes 1.5 s, and a second call would shorten it again.
    if (rising) rising->synteticTimeModifier(modifier);
    if (falling) falling->synteticTimeModifier(modifier);
    top.synteticTimeModifier(modifier);
    return *this;
}

}  // namespace flight
