#pragma once

#include <glm/glm.hpp>

namespace flight {

/// The state of the ball at one moment.
struct GeometricInfo {
    glm::vec3 position;
    glm::vec3 velocity;
    glm::vec3 omega;  ///< spin, rad/s; about +x it is the topspin of a ball that flies towards +z
};

}  // namespace flight
