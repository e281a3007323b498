#pragma once

#include <optional>
#include <string>

#include "core/types/AIFlags.h"

namespace Data {

/// Where a player's learning agent keeps its files on the server. A new record is an agent that knows nothing.
struct PlayerAgent {
    std::string PrimaryAcDataUrl;  // knowledge
    std::string SecondaryAcDataUrl;
    std::optional<std::uint32_t> PrimaryAcDataCrc;
    std::optional<std::uint32_t> SecondaryAcDataCrc;
    std::int32_t AcVersion = 0;
    AIFlags AcFlags = AIFlags::None;
    std::string PrimaryAclsUrl;  // learning logs
    std::string SecondaryAclsUrl;
    std::string PrimaryRefUrl;  // reference logs
    std::string SecondaryRefUrl;
};

}  // namespace Data
