#pragma once

#include <optional>
#include <string>

#include "data/competition/ClanInfo.h"

namespace Data {

/// A club as a row of a list.
struct ClanSummary {
    std::string Id;
    std::string Name;
    std::string Icon;
    ClubTypes Location = ClubTypes::England;
    std::int32_t MembersCount = 0;
    ClanType Type = ClanType::Public;
    std::int32_t Rating = 0;
    std::int32_t MaxMembersCount = 0;
    std::optional<std::int32_t> Position;  // from 1, in the list of the best; counted by the client

    template <class V> static void Fields(V& v) {
        v("ID", &ClanSummary::Id);
        v("Name", &ClanSummary::Name);
        v("Icon", &ClanSummary::Icon);
        v("Location", &ClanSummary::Location);
        v("MembersCount", &ClanSummary::MembersCount);
        v("Type", &ClanSummary::Type);
        v("Rating", &ClanSummary::Rating);
        v("MaxMembers", &ClanSummary::MaxMembersCount);
    }
};

enum class ClanMembershipRequestStatus { None, Accepted, Declained };
ENUM_NAMES(ClanMembershipRequestStatus, None, Accepted, Declained)

/// The server's answer to somebody who wants to join.
struct ClanMembershipRequest {
    std::string RequestId;
    std::string PlayerId;
    ClanMembershipRequestStatus Status = ClanMembershipRequestStatus::None;

    template <class V> static void Fields(V& v) {
        v("RequestId", &ClanMembershipRequest::RequestId);
        v("PlayerId", &ClanMembershipRequest::PlayerId);
        v("Statue", &ClanMembershipRequest::Status);
    }
};

}  // namespace Data
