#include "core/util/RandomGenerator.h"

#include "engine/math/Random.h"

RandomGenerator::RandomGenerator(std::int32_t seed, std::int32_t iteration) : _stream(seed), _seed(seed) {
    for (; _iteration < iteration; ++_iteration) _stream.Next();
}

float RandomGenerator::GetRandomValue() {
    return Reseeded().Value();
}

glm::vec2 RandomGenerator::GetRandomValueInsideUnitCircle() {
    return Reseeded().InsideUnitCircle();
}

std::int32_t RandomGenerator::Range(std::int32_t min, std::int32_t max) {
    return Reseeded().Range(min, max);
}

float RandomGenerator::Range(float min, float max) {
    return Reseeded().Range(min, max);
}

engine::Random& RandomGenerator::Reseeded() {
    ++_iteration;
    engine::Random::Shared.Init(_stream.Next());
    return engine::Random::Shared;
}
