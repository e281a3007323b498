#pragma once

#include <optional>

#include "match/physics/flight/LaunchLimits.h"
#include "match/physics/flight/MatrixSolver.h"
#include "match/physics/flight/Trajectory.h"

namespace flight {

/// What is asked of a strike.
struct AimRequest {
    glm::vec3 Start;
    glm::vec3 NetPoint;  ///< the flight shall cross this z at this height or above; x does not count
    glm::vec3 Target;
    bool IsSlice = false;
    LaunchLimits Limits;
};

/// The aim solver: looks for the launch velocity that takes the ball over the net point to the target.
///
/// Making it gives a first guess from ballistics: the flat flight at full speed where that clears the net point, else
/// the arc through the net point. Each `refine` is then one step of Newton's method on the real flight; measuring the
/// Jacobian takes three such steps, and it is measured again only when it has stopped helping.
/// Its result may be nonsense; `Aim` is the way to a flight that is always sound.
class AimHintInfo {
public:
    static constexpr int maxSteps = 15;
    /// The error of a result that never cleared the net.
    static constexpr float NeverAccepted = 1'000'000;

    explicit AimHintInfo(const AimRequest& request);

    void refine();
    /// Ends the result at the net point if it passes there below the height of the net.
    void checkNetHeight();

    /// The best flight so far; there is one from the fourth step on.
    const std::optional<Trajectory>& result() const { return _result; }
    /// How far from the aim it lands, in metres.
    float resultError() const { return _resultError; }

    /// The target, on the ground and moved away from the net.
    const glm::vec3& aim() const { return _aim; }
    /// The launch that the last step tried, which need not be the result's.
    const GeometricInfo& info0() const { return _info0; }
    /// The launch velocity of the first guess.
    glm::vec3 velocity() const;
    /// The rate of spin: topspin above zero, underspin below.
    float wm() const { return _wm; }
    /// The shot flies flat at its speed limit, not in an arc through the net point.
    bool useVMax() const { return _useVMax; }

private:
    void createBasic();
    float limited(const glm::vec2& netPoint, const glm::vec2& aim, float gravity);
    glm::vec3 chooseSpin(const AimRequest& request);
    float refineBasic(const glm::vec3& omega);
    void prepareAdvanced(const glm::vec3& omega);

    /// Flies `_info0` and answers where it lands.
    glm::vec3 Fit();
    float MeasuringStep(int component);
    void MeasureJacobian(int component);
    /// False when the Jacobian is of no more use.
    bool Correct();
    void resetMatrixes();

    glm::vec3 _pos;
    glm::vec3 _middle;
    glm::vec3 _aim;
    float _vMax;

    // The first guess, made in the upright plane of the shot.
    glm::vec2 _dir;  ///< of that plane, as (x, z)
    float _d1 = 0;   ///< along it to the net point
    float _d2 = 0;   ///< and to the aim
    glm::vec2 _v;    ///< the launch velocity: along, up
    float _wm = 0;
    bool _useVMax = false;
    float _dt = 0;  ///< the flight time of the guess, on which every fit is centred

    // The launch being corrected, and what it gives.
    GeometricInfo _info0;
    Trajectory _t;
    glm::vec3 _bounce0;
    Trajectory::NetHit _netHeight0;

    MatrixSolver _normalSolver;    ///< how landing x, height at the net point and landing z follow the velocity
    MatrixSolver _maxSpeedSolver;  ///< the same with the speed in place of the height
    float _deltaz = 0;
    int _step = 0;   ///< steps spent on earlier Jacobians
    int _istep = 0;  ///< steps spent on this one

    std::optional<Trajectory> _result;
    float _resultError = NeverAccepted;
};

}  // namespace flight
