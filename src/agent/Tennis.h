#pragma once

#include <cstdint>

/// The game's terms, with their numbers in the game's records.
namespace ACAgent {

enum class Side { Bottom, Top };

enum class ActionType : std::int32_t { SetMovePoint = 0, SetHitPoint = 1, ActionNotFound = 4 };
enum class ShotType : std::int32_t { None = 0, Slice = 2, Serve = 3, Lob = 4 };
enum class Timing : std::int32_t { None, Early, Good, Perfect, Late, PerfectServeSwipe };

constexpr float StepSeconds = 0.02f;

/// A place on the ground, in metres from the court's centre.
struct Point {
    float X = 0, Z = 0;
};

/// An agent always thinks as the bottom player, whose half has negative z. This turns a place of the court into a place
/// as the agent of that side sees it, and back again.
constexpr Point Turned(Point point, Side side) {
    return side == Side::Bottom ? point : Point{-point.X, -point.Z};
}

}  // namespace ACAgent
