#include "engine/math/Curve.h"

#include <algorithm>
#include <cmath>

namespace engine {
namespace {

float Hermite(const Keyframe& from, const Keyframe& to, float time) {
    if (std::isinf(from.OutSlope) || std::isinf(to.InSlope)) return from.Value;

    const float span = to.Time - from.Time;
    const float t = (time - from.Time) / span;
    const float rise = to.Value - from.Value;
    const float leaving = from.OutSlope * span;
    const float arriving = to.InSlope * span;
    return from.Value + t * (leaving + t * (3 * rise - 2 * leaving - arriving + t * (leaving + arriving - 2 * rise)));
}

}  // namespace

Curve::Curve() : _keys{{0, 0, 1, 1}, {1, 1, 1, 1}} {}

Curve::Curve(std::initializer_list<Keyframe> keys) : Curve(std::vector(keys)) {}

Curve::Curve(std::vector<Keyframe> keys) {
    SetKeys(std::move(keys));
}

Curve Curve::Constant(float value) {
    return {Keyframe{0, value}};
}

Curve Curve::Linear(std::span<const glm::vec2> points) {
    std::vector<Keyframe> keys;
    for (const glm::vec2& point : points) {
        Keyframe key{point.x, point.y};
        if (!keys.empty() && key.Time > keys.back().Time) {
            Keyframe& previous = keys.back();
            previous.OutSlope = key.InSlope = (key.Value - previous.Value) / (key.Time - previous.Time);
        }
        keys.push_back(key);
    }
    return Curve(std::move(keys));
}

float Curve::Evaluate(float time) const {
    if (_keys.empty()) return 0;

    const auto next = std::ranges::upper_bound(_keys, time, {}, &Keyframe::Time);
    if (next == _keys.begin()) return _keys.front().Value;
    if (next == _keys.end()) return _keys.back().Value;
    return Hermite(*std::prev(next), *next, time);
}

void Curve::SetKeys(std::vector<Keyframe> keys) {
    _keys = std::move(keys);
    std::ranges::stable_sort(_keys, {}, &Keyframe::Time);
}

std::size_t Curve::MoveKey(std::size_t index, Keyframe key) {
    _keys.at(index) = key;
    // The key passes only what it must, so it keeps its place among keys of the same time.
    for (; index > 0 && _keys[index - 1].Time > key.Time; --index) std::swap(_keys[index - 1], _keys[index]);
    for (; index + 1 < _keys.size() && _keys[index + 1].Time < key.Time; ++index) {
        std::swap(_keys[index], _keys[index + 1]);
    }
    return index;
}

}  // namespace engine
