#pragma once

#include <optional>
#include <string>

#include "match/physics/flight/Trajectory.h"

namespace flight {

/// Where the ball is at some moment of its flight.
struct PositionInTime {
    glm::vec3 position;
    float time = 0;
    bool valid = false;

    /// Turns flight seconds into game seconds.
    PositionInTime& synteticTimeModifier(float modifier) {
        time /= modifier;
        return *this;
    }

    std::string ToString() const;
};

/// Where one segment of a flight passes a height, and its top; and the searches that find such points.
/// They follow the flight through its bounces as the ball will, and report no contact.
struct FlightSummary {
    std::optional<PositionInTime> rising;  ///< none when the segment does not cross the height that way
    std::optional<PositionInTime> falling;
    PositionInTime top;

    /// Summarises the segment that lies `bounces` after `first`. Times count from the start of `first`.
    static FlightSummary create(const Trajectory& first, const BounceSurface& surface, float height, int bounces);

    static std::optional<PositionInTime> heightCrossing(const Trajectory& segment, bool rising, float height);
    /// The highest point of the segment: its start, if it begins by falling.
    static PositionInTime highest(const Trajectory& segment);
    /// Where the flight comes level with `position` along the court; not valid when that takes three bounces or more.
    static PositionInTime closestTo(const Trajectory& first, const BounceSurface& surface, const glm::vec3& position);

    /// Turns flight seconds into game seconds.
    FlightSummary& synteticTimeModifier(float modifier);
};

}  // namespace flight
