#pragma once

#include <cstdint>
#include <glm/glm.hpp>
#include <vector>

namespace engine {

/// A glyph or an icon as pixels: how much of each the shape covers.
struct Coverage {
    glm::ivec2 Size;
    glm::ivec2 Offset;                 // of the lower left corner, from the shape's origin
    std::vector<std::uint8_t> Pixels;  // the lowest row first
};

}  // namespace engine
