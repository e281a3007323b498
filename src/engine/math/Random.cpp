#include "engine/math/Random.h"

#include <unistd.h>

#include <cassert>
#include <mutex>
#include <optional>
#include <random>

#include "engine/base/Exception.h"
#include "engine/base/Statics.h"
#include "engine/math/Math.h"
#include "engine/math/RepeatableEntropy.h"
#include "engine/tasks/MainQueue.h"

namespace engine {

constinit Random Random::Shared;
Random Random::Cosmetic(static_cast<std::int32_t>(Entropy()));

namespace {
std::mutex entropyMutex;
std::optional<std::mt19937_64> repeatableEntropy;

const StaticReset useSystemEntropy{[] {
    const std::lock_guard lock(entropyMutex);
    repeatableEntropy.reset();
}};

const StaticReset restartShared{[] { Random::Shared.Init(0); }};
}  // namespace

/// SplitMix64: seeding costs nothing and neighbouring seeds give unrelated results, which matters for a stream that is
/// seeded before nearly every request. Recordings depend on these numbers.
std::uint32_t Random::NextBits() {
    assert((this != &Shared && this != &Cosmetic) || MainQueue::IsMainThread());
    std::uint64_t bits = _state += 0x9E3779B97F4A7C15;
    bits = (bits ^ bits >> 30) * 0xBF58476D1CE4E5B9;
    bits = (bits ^ bits >> 27) * 0x94D049BB133111EB;
    return static_cast<std::uint32_t>((bits ^ bits >> 31) >> 32);
}

float Random::Value() {
    constexpr float Largest = (1 << 24) - 1;  // a float holds 24 bits exactly
    return static_cast<float>(NextBits() >> 8) / Largest;
}

float Random::Range(float min, float max) {
    // The sum can round to just beyond the end.
    return Clamp(LerpUnclamped(min, max, Value()), Min(min, max), Max(min, max));
}

std::int32_t Random::Range(std::int32_t min, std::int32_t max) {
    const std::uint64_t count = Max(std::int64_t{max} - min, 0);
    return static_cast<std::int32_t>(min + static_cast<std::int64_t>(NextBits() * count >> 32));
}

glm::vec2 Random::InsideUnitCircle() {
    for (;;) {
        const float x = Range(-1.0f, 1.0f);
        const float y = Range(-1.0f, 1.0f);
        if (x * x + y * y <= 1) return {x, y};
    }
}

void MakeEntropyRepeatable(std::int32_t seed) {
    const std::lock_guard lock(entropyMutex);
    repeatableEntropy.emplace(seed);
}

std::uint64_t Random::Entropy() {
    const std::lock_guard lock(entropyMutex);
    if (repeatableEntropy) return (*repeatableEntropy)();

    std::uint64_t bits = 0;
    if (getentropy(&bits, sizeof bits) != 0) throw Exception("The system gives no entropy");
    return bits;
}

}  // namespace engine
