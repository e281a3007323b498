#include "server/world/Knowledge.h"

#include <cstring>

#include "engine/math/Random.h"

namespace Server::Knowledge {

namespace {

constexpr float ShareLeftOut = 0.85f;

// The agents' library describes the file in KnowledgeFile.h: a header that ends in the number of cases, then those.
constexpr std::size_t HeaderSize = 12, CountAt = 8, CaseSize = 21, TargetXAt = 10;
constexpr std::uint8_t FirstKindOfStroke = 3;

template <class T> T At(const std::uint8_t* bytes) {
    T value;
    std::memcpy(&value, bytes, sizeof value);
    return value;
}

bool IsStroke(const std::uint8_t* known) {
    return *known >= FirstKindOfStroke;
}

}  // namespace

engine::Bytes WithHabit(const engine::Bytes& knowledge, std::int32_t seed) {
    engine::Random dice(seed);
    const int sideLeftOut = dice.Range(-1, 2);

    engine::Bytes kept(knowledge.begin(), knowledge.begin() + HeaderSize);
    for (const auto* known = &knowledge[HeaderSize]; known < std::to_address(knowledge.end()); known += CaseSize) {
        const bool isLeftOut = IsStroke(known) && At<std::int16_t>(known + TargetXAt) * sideLeftOut > 0;
        if (!isLeftOut || dice.Value() >= ShareLeftOut) kept.insert(kept.end(), known, known + CaseSize);
    }
    const auto count = static_cast<std::uint32_t>((kept.size() - HeaderSize) / CaseSize);
    std::memcpy(&kept[CountAt], &count, sizeof count);
    return kept;
}

}  // namespace Server::Knowledge
