#pragma once

#include <span>
#include <vector>

#include "engine/math/Bounds.h"
#include "engine/render/files/Bitmap.h"

namespace engine {

/// The parts of a picture of this size that show the boxes, none overlapping another. A box that reaches behind the
/// camera may be anywhere, so it takes the whole picture.
std::vector<PixelRect> AreasAround(std::span<const Bounds> boxes, const glm::mat4& viewProjection, glm::ivec2 size);

}  // namespace engine
