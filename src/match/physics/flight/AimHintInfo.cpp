#include "match/physics/flight/AimHintInfo.h"

#include "match/physics/flight/PhysicConsts.h"
#include "match/physics/flight/TennisBall.h"

namespace flight {
namespace {

constexpr int VelocityComponents = 3;

float RootOrZero(float x) {
    return x > 0 ? std::sqrt(x) : 0;
}

/// `point` as seen in a frame whose up is the unit vector `up`.
glm::vec2 rotate2D(const glm::vec2& point, const glm::vec2& up) {
    return {point.x * up.y - point.y * up.x, point.y * up.y + point.x * up.x};
}

glm::vec3 AimFor(const AimRequest& request) {
    glm::vec3 aim = engine::Flat(request.Target);
    if (std::abs(aim.z) < PhysicConsts::netClosest) {
        aim.z = -(PhysicConsts::netClosest * engine::SignOrZero(request.Start.z));
    }
    return aim;
}

}  // namespace

AimHintInfo::AimHintInfo(const AimRequest& request)
    : _pos(request.Start), _middle(request.NetPoint), _aim(AimFor(request)), _vMax(request.Limits.vMax) {
    createBasic();
    _dt = refineBasic(chooseSpin(request));
    // Allowing for the air may have turned a flat shot into an arc, or the other way round: the spin is chosen anew.
    prepareAdvanced(chooseSpin(request));
}

glm::vec3 AimHintInfo::velocity() const {
    return {_v.x * _dir.x, _v.y, _v.x * _dir.y};
}

void AimHintInfo::createBasic() {
    const glm::vec2 way(_aim.x - _pos.x, _aim.z - _pos.z);
    const float shareBeforeNetPoint = std::abs(way.y) > 1e-6 ? (_middle.z - _pos.z) / way.y : 0;
    _d2 = glm::length(way);
    _dir = way / _d2;
    _d1 = shareBeforeNetPoint * _d2;
    limited({_d1, _middle.y - _pos.y}, {_d2, -_pos.y}, Gravity);
}

/// Solves the shot without air, both points being relative to the start; answers the flight time.
float AimHintInfo::limited(const glm::vec2& netPoint, const glm::vec2& aim, float gravity) {
    using engine::Square;

    // The flatter of the two parabolas that reach the aim at full speed.
    const float linear = aim.y * gravity - Square(_vMax);
    const float quadratic = Square(aim.y / aim.x) + 1;
    const float root = RootOrZero(Square(linear) - Square(aim.x * gravity) * quadratic);
    float along = std::sqrt((root - linear) / (quadratic + quadratic));
    float up = RootOrZero(Square(_vMax) - Square(along));
    float time = aim.x / along;
    const bool isStruckDownwards = std::abs(-aim.y - time * (time * gravity * 0.5f + up)) < 0.001;
    if (isStruckDownwards) up = -up;

    const float timeAtNet = netPoint.x / along;
    _useVMax = !(timeAtNet * (up - timeAtNet * gravity * 0.5f) < netPoint.y);
    if (!_useVMax) {
        // It passes too low: take the parabola through both points.
        const float curvature = (netPoint.y * aim.x - netPoint.x * aim.y) / (netPoint.x * aim.x * (netPoint.x - aim.x));
        along = std::sqrt(gravity / curvature * -0.5f);
        time = aim.x / along;
        up = aim.y / time + time * gravity * 0.5f;
    }
    _v = {along, up};
    return time;
}

glm::vec3 AimHintInfo::chooseSpin(const AimRequest& request) {
    constexpr float DropShotDepth = 3.5f;

    _wm = 0;
    if (request.IsSlice || !_useVMax || PhysicConsts::IsAllwaysUSeSpin) {
        const bool isUndercut = request.IsSlice || std::abs(_aim.z) < DropShotDepth;
        _wm = isUndercut ? -request.Limits.underSpinMax : request.Limits.topSpinMax;
    }
    return {_wm * _dir.y, 0, -(_wm * _dir.x)};
}

/// Allows for drag and lift by solving again in a tilted frame, where the mean acceleration plays gravity.
float AimHintInfo::refineBasic(const glm::vec3& omega) {
    constexpr float MeanOverInitial = 0.75f;

    const glm::vec3 mean = TennisBall::acceleration(velocity(), omega) * MeanOverInitial;
    const glm::vec2 pull(mean.x * _dir.x + mean.z * _dir.y, mean.y);
    const glm::vec2 up = pull / -glm::length(pull);

    const glm::vec2 start = rotate2D({0, _pos.y}, up);
    const float time =
        limited(rotate2D({_d1, _middle.y}, up) - start, rotate2D({_d2, 0}, up) - start, -rotate2D(pull, up).y);
    _v = {up.y * _v.x + up.x * _v.y, up.y * _v.y - up.x * _v.x};
    return time;
}

void AimHintInfo::prepareAdvanced(const glm::vec3& omega) {
    _info0 = {_pos, velocity(), omega};
    _bounce0 = Fit();
    _netHeight0 = _t.netHeight(_middle.z);
}

glm::vec3 AimHintInfo::Fit() {
    _t = Trajectory::ToGround(_info0, _dt);
    return _t.evaluatePos(_t.bounceTime());
}

void AimHintInfo::refine() {
    if (_istep < VelocityComponents) {
        MeasureJacobian(_istep);
    } else if (_step + _istep < maxSteps && !Correct()) {
        resetMatrixes();
        return;
    }
    ++_istep;
}

/// About as large as the correction that is to come, so that the slope holds over all of it.
float AimHintInfo::MeasuringStep(int component) {
    constexpr float Least = 0.5f;
    const auto faster = [&](float step) { return _info0.velocity[component] <= 0 ? -step : step; };

    if (component == 0) {
        const float miss = glm::length(_bounce0 - _aim);
        const float step = miss > 0.4 ? miss / 0.4f : Least;
        const glm::vec3 way = engine::Flat(_aim - _pos);
        _deltaz = engine::Max(Least, step * std::abs(way.z) / glm::length(way));
        return faster(engine::Max(step * std::abs(way.x) / glm::length(way), Least));
    }
    if (component == 1) {
        const float tooLow = _middle.y - _netHeight0.height;
        return tooLow > 0.3 ? tooLow / 0.3f : Least;
    }
    return faster(_deltaz);
}

void AimHintInfo::MeasureJacobian(int component) {
    const float step = MeasuringStep(component);
    float& velocity = _info0.velocity[component];

    velocity += step;
    const glm::vec3 landing = (Fit() - _bounce0) / step;
    const float height = (_t.netHeight(_middle.z).height - _netHeight0.height) / step;
    velocity -= step;

    _normalSolver.SetColumn(component, {landing.x, height, landing.z});
    _maxSpeedSolver.SetColumn(component, {landing.x, velocity, landing.z});
}

bool AimHintInfo::Correct() {
    constexpr float SpeedTolerance = 1.01f;
    constexpr float NearlySingular = 160;
    constexpr int StepsBeforeLeavingFullSpeed = 5;

    MatrixSolver& solver = _useVMax ? _maxSpeedSolver : _normalSolver;
    solver.solve();
    const float errorBefore = glm::length(_bounce0 - _aim);
    const float tooLow = _useVMax ? 0 : _middle.y - _netHeight0.height;
    _info0.velocity += solver.apply({_aim.x - _bounce0.x, tooLow, _aim.z - _bounce0.z});

    _bounce0 = Fit();
    _netHeight0 = _t.netHeight(_middle.z);
    if (!_result) _result = _t;

    const float error = glm::length(_bounce0 - _aim);
    const float speed = glm::length(_info0.velocity);
    const bool isOnTarget = error < PhysicConsts::maxTargetErr;
    const bool clearsNet = _netHeight0.height > PhysicConsts::netHeight;
    if (isOnTarget && clearsNet && speed < _vMax * SpeedTolerance) {
        _istep = maxSteps;
    } else if (speed > _vMax) {
        // The slowed flight is judged by the error and the height of the fast one; recordings rely on that.
        _info0.velocity = _info0.velocity * _vMax / speed;
        _bounce0 = Fit();
        _useVMax = true;
    } else if (solver.norm() > NearlySingular || (error > errorBefore && error > 0.1)) {
        return false;
    } else if (_useVMax && isOnTarget && _istep >= StepsBeforeLeavingFullSpeed) {
        // On target but in the net: only an arc can do it.
        _useVMax = false;
        return false;
    }

    if (error < _resultError && clearsNet) {
        _result = _t;
        _resultError = error;
    }
    return true;
}

void AimHintInfo::resetMatrixes() {
    _step += _istep;
    _istep = 0;
    _maxSpeedSolver = {};
    _normalSolver = {};
}

void AimHintInfo::checkNetHeight() {
    if (!_result) return;

    const Trajectory::NetHit crossing = _result->netHeight(_middle.z);
    if (crossing.height < PhysicConsts::netHeight) _result->setNetHitting(crossing.time);
}

}  // namespace flight
