#pragma once

#include <glm/vec3.hpp>

class BaseCharacter;

/// Finds the place from which a camera sees a character's face. On the court people turn to the ball, to the stands and
/// to where they walk, so a fixed place often shows a back.
struct FaceView {
    /// The way that the head is turned, in degrees.
    static float GazeOf(const BaseCharacter& character);

    /// `offset` is counted from the gaze: z is ahead. At the edge of the court the camera goes round the character
    /// rather than among hedges and spectators.
    static glm::vec3 PlaceFor(glm::vec3 character, float gaze, glm::vec3 offset);
};
