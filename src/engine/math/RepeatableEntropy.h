#pragma once

#include <cstdint>

namespace engine {

/// For scripted runs only: until the statics are reset, Random::Entropy follows from this seed. Ids and passwords that
/// are made meanwhile are no secrets.
void MakeEntropyRepeatable(std::int32_t seed);

}  // namespace engine
