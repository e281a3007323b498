#pragma once

#include <glm/glm.hpp>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/formats/Json.h"
#include "match/character/motion/MovementState.h"

namespace engine {
class ControllerAsset;
class PoseLibrary;
}  // namespace engine

/// assets/animation/motion.json: one row for each state, with its root path, length, events and steering. The poses
/// are baked against the same rows (art/clips.py). A change of either changes how stored recordings play out.
/// The game's one copy is AnimatorControllers::Motions().
class MotionData {
public:
    /// Where and when a swing meets the ball if nothing bends it. Ways are metres to the right and forwards.
    struct Stroke {
        glm::vec2 Shift;  // from the root at the start; zero where it depends on the direction
        glm::vec2 Reach;  // from the root at the contact
        float Height = 0;
        float Contact = 0;  // seconds from the start, at the state's own speed
        float HitEnd = 0;
        float NormalizedContact = 0;
    };

    explicit MotionData(engine::Json file) : _file(std::move(file)) {}

    /// Throws if a row names a row, a track or a bone that is not there.
    engine::ControllerAsset BuildController(const engine::PoseLibrary& poses) const;

    /// The stroke of a state, or none for a state that strikes nothing.
    std::optional<Stroke> StrokeOf(MovementState state) const;

private:
    engine::Json _file;
};
