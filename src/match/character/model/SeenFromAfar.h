#pragma once

#include <glm/vec3.hpp>

/// From 0 for whatever is near to 1 for the players across the net, who are small in the picture: so much of its growth
/// something shows there, to be read from afar.
float ShareOfDistance(glm::vec3 shownPosition);
