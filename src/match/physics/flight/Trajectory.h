#pragma once

#include <array>

#include "match/physics/flight/BounceSurface.h"
#include "match/physics/flight/GeometricInfo.h"

namespace flight {

/// One segment of a flight, from a strike or a bounce to the next contact with ground or net.
///
/// The equations of motion are not stepped. The segment is fitted once, as a polynomial of the fifth order in time,
/// and can then be asked for any moment. Its spin is constant. Nothing is checked: nonsense in gives NaN out.
class Trajectory {
public:
    struct NetHit {
        float height = 0;
        float time = 0;
    };

    /// The flight from `start` to the ground. `expectedDuration` centres the fit; 0 has it estimated.
    static Trajectory ToGround(const GeometricInfo& start, float expectedDuration = 0);
    /// A flight through no air that takes `duration` from one point to the other.
    static Trajectory Parabola(const glm::vec3& from, const glm::vec3& to, float duration);

    /// The segment that follows the contact at this one's end. It always comes down to the ground.
    Trajectory AfterBounce(const BounceSurface& surface) const;

    GeometricInfo evaluate(float time) const;
    glm::vec3 evaluatePos(float time) const;
    /// When and how high the segment crosses the plane of this z, were there no ground before it.
    NetHit netHeight(float z) const;

    /// Ends the segment at `time`, where it meets the net.
    void setNetHitting(float time) { EndAt(time); }

    const GeometricInfo& begin() const { return _begin; }
    /// The state at the contact, within a millimetre of the ground unless it is the net.
    const GeometricInfo& end() const { return _end; }
    /// The duration.
    float bounceTime() const { return _bTime; }
    const glm::vec3& speed() const { return _powers[1]; }

    bool EndsAboveGround() const;
    /// Finite, of some duration, and ending on the ground or at the net.
    bool IsSound() const;

private:
    static constexpr int order = 5;
    static constexpr int maxIter = 6;

    /// For where the fit fails: finds the landing in small steps, and draws a smooth curve to it.
    static Trajectory Stepped(const GeometricInfo& start);

    void EndAt(float time);
    void integrate5(const GeometricInfo& start, float duration);
    /// Moves the end to where the polynomial meets the ground.
    void refine();
    /// The Taylor series that begins with `_powers[first]`.
    glm::vec3 Series(int first, float time) const;

    GeometricInfo _begin;
    GeometricInfo _end;
    std::array<glm::vec3, order + 2> _powers;  ///< the position and its derivatives at the start
    float _bTime = 0;
};

}  // namespace flight
