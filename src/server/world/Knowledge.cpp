#include "server/world/Knowledge.h"

#include <cstring>

#include "engine/math/Random.h"

namespace Server::Knowledge {

namespace {

// As described in KnowledgeFile.h of the agents' library: a header that ends with the number of cases, and then the
// cases.
constexpr std::size_t HeaderSize = 12, CountAt = 8, CaseSize = 21;

}  // namespace

engine::Bytes Mix(const engine::Bytes& lower, const engine::Bytes& higher, double share, std::int32_t seed) {
    engine::Random dice(seed);
    engine::Bytes mixed(lower.begin(), lower.begin() + HeaderSize);
    const auto append = [&](const engine::Bytes& knowledge, bool isHigher) {
        for (auto known = knowledge.begin() + HeaderSize; known < knowledge.end(); known += CaseSize) {
            if ((dice.Value() < share) == isHigher) mixed.insert(mixed.end(), known, known + CaseSize);
        }
    };
    append(lower, false);
    append(higher, true);

    const auto count = static_cast<std::uint32_t>((mixed.size() - HeaderSize) / CaseSize);
    std::memcpy(&mixed[CountAt], &count, sizeof count);
    return mixed;
}

}  // namespace Server::Knowledge
