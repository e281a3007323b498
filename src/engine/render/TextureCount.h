#pragma once

#include <cstddef>

namespace engine {

/// The pictures that were loaded from the assets; each is kept for the whole run.
std::size_t LoadedTextureCount();

}  // namespace engine
