#include "engine/scene/Transform.h"

#include "engine/scene/Clock.h"

namespace engine {
namespace {

/// A longer way in one step was a placement that nobody announced. The fastest serve makes about 1.3 m.
constexpr float LongestBlendedMove = 2;

}  // namespace

glm::mat4 Placement::Matrix() const {
    glm::mat4 matrix = glm::mat4_cast(Rotation);
    for (int axis = 0; axis < 3; ++axis) matrix[axis] *= Scale[axis];
    matrix[3] = glm::vec4(Position, 1);
    return matrix;
}

void Transform::SetPosition(glm::vec3 position) {
    SetLocalPosition(_parent ? _parent->World().Undo(position) : position);
}

void Transform::SetRotation(glm::quat rotation) {
    SetLocalRotation(_parent ? glm::conjugate(_parent->Rotation()) * rotation : rotation);
}

Placement Transform::ShownLocal() const {
    if (_shownLocal) return *_shownLocal;

    const std::int64_t step = Time().Steps();
    if (_movedInStep != step || _snappedInStep == step) return _local;

    const float fraction = Time().ShownFraction();
    if (fraction >= 1 || glm::distance(_earlier.Position, _local.Position) > LongestBlendedMove) return _local;

    return {ShownLocalPosition(fraction), glm::slerp(_earlier.Rotation, _local.Rotation, fraction),
            glm::mix(_earlier.Scale, _local.Scale, fraction)};
}

glm::vec3 Transform::ShownLocalPosition(float fraction) const {
    if (_contactInStep != _movedInStep) return glm::mix(_earlier.Position, _local.Position, fraction);
    if (fraction < _contactFraction) return glm::mix(_earlier.Position, _contactPoint, fraction / _contactFraction);
    return glm::mix(_contactPoint, _local.Position, (fraction - _contactFraction) / (1 - _contactFraction));
}

void Transform::Snap() {
    _snappedInStep = Time().Steps();
}

void Transform::PassThrough(glm::vec3 point, float fraction) {
    _contactInStep = Time().Steps();
    _contactPoint = _parent ? _parent->World().Undo(point) : point;
    _contactFraction = glm::clamp(fraction, 0.0f, 1.0f);
}

std::optional<Transform::Contact> Transform::LastContact() const {
    if (_contactInStep < 0) return std::nullopt;
    return Contact{_parent ? _parent->World().Apply(_contactPoint) : _contactPoint,
                   static_cast<double>(_contactInStep - 1) + _contactFraction};
}

Placement& Transform::Change() {
    if (_placer) _placer->PlaceNow();
    const Clock& clock = Time();
    if (!clock.IsInStep()) {
        Snap();
    } else if (_movedInStep != clock.Steps()) {
        _movedInStep = clock.Steps();
        _earlier = _local;
    }
    return _local;
}

}  // namespace engine
