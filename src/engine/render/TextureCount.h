#pragma once

#include <cstddef>

namespace engine {

/// How many pictures were unpacked from the assets so far.
std::size_t LoadedTextureCount();

}  // namespace engine
