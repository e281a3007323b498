#pragma once

#include <string>
#include <vector>

#include "data/catalogue/ClubTypes.h"
#include "data/competition/ClanData.h"

namespace Data {

enum class ClanType { Public, Private };
ENUM_NAMES(ClanType, Public, Private)

struct ClanMemberSummary {
    std::string PlayerId;
    std::string Name;
    std::int32_t EloRating = 0;
    std::int32_t Level = 0;
    ClanRole Role = ClanRole::Member;
    std::string FacebookId;
    bool IsSponsor = false;  // bought a place for the club, and cannot be thrown out
    std::int32_t Place = 0;  // by rating, from 1; counted by the client

    template <class V> static void Fields(V& v) {
        v("PlayerId", &ClanMemberSummary::PlayerId);
        v("Name", &ClanMemberSummary::Name);
        v("ELO", &ClanMemberSummary::EloRating);
        v("Level", &ClanMemberSummary::Level);
        v("Role", &ClanMemberSummary::Role);
        v("FBID", &ClanMemberSummary::FacebookId);
        v("Sponsor", &ClanMemberSummary::IsSponsor);
    }
};

/// A club with all its members, as the server sends it.
struct ClanInfo {
    std::string Id;
    std::string Name;
    std::string Description;
    std::string LeaderId;
    std::string Icon;
    ClubTypes Location = ClubTypes::England;
    ClanType Type = ClanType::Public;
    std::vector<ClanMemberSummary> Members;
    std::int32_t MinRating = 0;
    std::int32_t MaxMembersCount = 0;

    template <class V> static void Fields(V& v) {
        v("ID", &ClanInfo::Id);
        v("Name", &ClanInfo::Name);
        v("Description", &ClanInfo::Description);
        v("LeaderId", &ClanInfo::LeaderId);
        v("Icon", &ClanInfo::Icon);
        v("Location", &ClanInfo::Location);
        v("Type", &ClanInfo::Type);
        v("Members", &ClanInfo::Members);
        v("MinRating", &ClanInfo::MinRating);
        v("MaxMembers", &ClanInfo::MaxMembersCount);
    }
};

}  // namespace Data
