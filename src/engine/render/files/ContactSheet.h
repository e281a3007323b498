#pragma once

#include <vector>

#include "engine/render/files/Bitmap.h"

namespace engine {

/// Pictures of one size as one: left to right, then top to bottom.
Bitmap ContactSheet(const std::vector<Bitmap>& pictures, int columns);

}  // namespace engine
