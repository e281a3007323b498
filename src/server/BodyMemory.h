#pragma once

#include <map>
#include <set>
#include <string>
#include <vector>

#include "engine/base/Bytes.h"

namespace Server {

/// The memory for requests that are still arriving. Each takes what has come of it. Where that becomes too much, the
/// slowest one is given up, so nobody can keep others out by sending slowly.
class BodyMemory {
public:
    /// A body up to this size, in bytes, is never given up: whoever only plays sends no larger one.
    static constexpr std::size_t SmallBody = 64 << 10;

    // In bytes.
    static constexpr std::size_t MostOfAll = 512 << 20;
    static constexpr std::size_t MostOfAddress = 128 << 20;
    static constexpr std::size_t MostOfAccount = 40 << 20;

    /// A large body counts for each of its owners.
    struct Owner {
        std::string Name;
        std::size_t Most;
    };

    struct Body {
        engine::Bytes Bytes;
        std::vector<Owner> Owners;  // needed before the body becomes large
        std::int64_t Start = 0;     // on the monotonic clock, in milliseconds
        bool IsGivenUp = false;     // then its bytes are gone
    };

    void Append(Body& body, engine::ByteView piece);
    /// Must be called before a body is destroyed. Returns its bytes.
    engine::Bytes Release(Body& body);

private:
    void GiveUpSlowestOf(const std::string& owner);

    std::set<Body*> _large;
    std::map<std::string, std::size_t> _held;  // by owner
};

}  // namespace Server
