#pragma once

#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "data/competition/MatchHighlightInfo.h"
#include "data/profile/PlayerData.h"

namespace Networking::Messages {

/// A player's profile, and the addresses of their agent's files. PlayerDataUtility::PostProcessUserData must be called
/// before it is read.
struct GetUserDataResponse {
    std::shared_ptr<PlayerData> UserData;
    std::string PrimaryACUrl;
    std::optional<std::uint32_t> PrimaryAcDataCrc;
    std::string SecondaryACUrl;
    std::optional<std::uint32_t> SecondaryAcDataCrc;
    std::string PrimaryACLSUrl;
    std::string SecondaryACLSUrl;
    std::string PrimaryRefUrl;
    std::string SecondaryRefUrl;
    std::uint64_t ACFlags = 0;
    bool IsDeveloper = false;
    std::vector<Data::MatchHighlightInfo> AgentHighlights;
    std::string Locality;
    std::int32_t ACVersion = 0;

    template <class V> static void Fields(V& v) {
        v("UserData", &GetUserDataResponse::UserData);
        v("ACData", &GetUserDataResponse::PrimaryACUrl);
        v("ACDataCRC", &GetUserDataResponse::PrimaryAcDataCrc);
        v("ACDataSec", &GetUserDataResponse::SecondaryACUrl);
        v("ACDataSecCRC", &GetUserDataResponse::SecondaryAcDataCrc);
        v("ACLSData", &GetUserDataResponse::PrimaryACLSUrl);
        v("ACLSDataSec", &GetUserDataResponse::SecondaryACLSUrl);
        v("RefData", &GetUserDataResponse::PrimaryRefUrl);
        v("RefDataSec", &GetUserDataResponse::SecondaryRefUrl);
        v("ACFlags", &GetUserDataResponse::ACFlags);
        v("Dev", &GetUserDataResponse::IsDeveloper);
        v("LastAgent", &GetUserDataResponse::AgentHighlights);
        v("Locality", &GetUserDataResponse::Locality);
        v("ACVersion", &GetUserDataResponse::ACVersion);
    }
};

}  // namespace Networking::Messages
