#pragma once

/// Can be combined: `Axis::X
/// Axis::Z` is the ground.
enum class Axis { X = 1, Y = 2, Z = 4 };

constexpr Axis operator|(Axis a, Axis b) {
    return static_cast<Axis>(static_cast<int>(a) | static_cast<int>(b));
}

constexpr bool HasFlag(Axis axes, Axis axis) {
    return (axes | axis) == axes;
}
