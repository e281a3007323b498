#pragma once

#include <cstdint>
#include <optional>
#include <string>

#include "engine/base/Bytes.h"
#include "engine/base/Enum.h"

namespace AI {

/// One number for each part of an agent's knowledge: its size in bytes, or how many decisions it has.
struct KnowledgeSize {
    std::uint32_t Primary = 0;
    std::uint32_t Secondary = 0;

    static const KnowledgeSize Zero;

    bool operator==(const KnowledgeSize&) const = default;
    std::int32_t GetHashCode() const { return static_cast<std::int32_t>(8993 + 23 * Primary + Secondary); }
    std::string ToString() const { return "(" + std::to_string(Primary) + ";" + std::to_string(Secondary) + ")"; }
};

inline const KnowledgeSize KnowledgeSize::Zero;

/// What an agent knows, as the agents' library saves it. The parts may be compressed. The agent's logs have the same
/// shape.
struct KnowledgeData {
    engine::Bytes Primary;
    engine::Bytes Secondary;

    /// The checksums of the uncompressed parts; none if they are unknown. Only the library computes and checks them.
    std::optional<std::uint32_t> PrimaryCrc;
    std::optional<std::uint32_t> SecondaryCrc;

    static const KnowledgeData Empty;

    KnowledgeSize Size() const {
        return {static_cast<std::uint32_t>(Primary.size()), static_cast<std::uint32_t>(Secondary.size())};
    }
    bool IsEmpty() const { return Primary.empty() && Secondary.empty(); }

    bool operator==(const KnowledgeData&) const = default;
};

inline const KnowledgeData KnowledgeData::Empty;

/// The part in which an agent has forgotten something.
enum class CleanupResult : std::uint32_t { None, Primary, Secondary };
ENUM_NAMES(CleanupResult, None, Primary, Secondary)

}  // namespace AI
