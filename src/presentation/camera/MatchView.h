#pragma once

#include <glm/vec3.hpp>

/// The default view of a match. It stands far back with a long lens: so the far player is half as tall as the near one,
/// and the scoreboard above and the player's way behind his baseline are both in the picture.
struct MatchView {
    static constexpr glm::vec3 Position{0, 8, -34};
    static constexpr float Pitch = 10.8f, FieldOfView = 25.5f;  // degrees
};
