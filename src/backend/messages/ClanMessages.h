/*
 * Describes the requests with which clubs are created, searched, changed, joined and left. `Type`
 * names the request, `Reply` gives the record of the answer, and `Fields` ties JSON names to
 * members. Those JSON names are not uniform between messages, so they must be copied exactly and
 * not derived from the members. FindClansRequest also edits its arguments after they have been
 * written.
 */
#pragma once

#include <vector>

#include "backend/messages/PurchaseResponse.h"
#include "backend/messages/RequestMessage.h"
#include "data/competition/ClanInfo.h"
#include "data/competition/ClanSummary.h"

namespace Networking::Messages {

struct CreateClanRequest {
    static constexpr std::string_view Type = "CreateClan";
    using Reply = Data::ClanInfo;

    std::string Name;
    std::string Description;
    std::int32_t MinRating = 0;

    // The name and description go out as "ClanName" and "ClanDesc", the same names that
    // SetClanSettingsRequest uses.
    template <class V> static void Fields(V& v) {
        v("ClanName", &CreateClanRequest::Name);
        v("ClanDesc", &CreateClanRequest::Description);
        v("MinRating", &CreateClanRequest::MinRating);
    }
};

struct GetClanInfoRequest {
    static constexpr std::string_view Type = "GetClanInfo";
    using Reply = Data::ClanInfo;

    std::string ClanId;

    template <class V> static void Fields(V& v) { v("ClanId", &GetClanInfoRequest::ClanId); }
};

// The reply is a membership request with a status of its own, so a successful answer does not by
// itself mean that the player is now a member.
struct JoinClanRequest {
    static constexpr std::string_view Type = "JoinClan";
    using Reply = Data::ClanMembershipRequest;

    std::string ClanId;

    template <class V> static void Fields(V& v) { v("ClanId", &JoinClanRequest::ClanId); }
};

// Names no club and no player: it concerns the sender and the sender's own club.
struct LeaveClanRequest {
    static constexpr std::string_view Type = "LeaveClan";
};

// Shares its request name with LeaveClanRequest. The "PlayerId" argument is what tells the two
// apart.
struct KickPlayerRequest {
    static constexpr std::string_view Type = "LeaveClan";

    std::string PlayerId;

    template <class V> static void Fields(V& v) { v("PlayerId", &KickPlayerRequest::PlayerId); }
};

struct DeleteClanRequest {
    static constexpr std::string_view Type = "DeleteClan";

    std::string ClanId;

    template <class V> static void Fields(V& v) { v("ClanId", &DeleteClanRequest::ClanId); }
};

// No setting is optional, so there is no way to mark one as unchanged. Fill in the current values
// first, or an untouched setting holds an empty text or 0.
struct SetClanSettingsRequest {
    static constexpr std::string_view Type = "SetClanSettings";

    std::string ClanId;
    std::string Name;
    std::string Description;
    std::int32_t MinRating = 0;

    template <class V> static void Fields(V& v) {
        v("ClanId", &SetClanSettingsRequest::ClanId);
        v("ClanName", &SetClanSettingsRequest::Name);
        v("ClanDesc", &SetClanSettingsRequest::Description);
        v("MinRating", &SetClanSettingsRequest::MinRating);
    }
};

using ExpandClanResponse = PurchaseResponse;

/// Buys one more place for a member.
struct ExpandClanRequest {
    static constexpr std::string_view Type = "ExpandClan";
    using Reply = ExpandClanResponse;

    std::string ClanId;
    // A total, not an increase: to go from 20 places to 21, set 21.
    std::int32_t Place = 0;  // the new number of places
    bool Join = false;

    template <class V> static void Fields(V& v) {
        // Spelled "ClanID" here, while the other messages use "ClanId".
        v("ClanID", &ExpandClanRequest::ClanId);
        v("Place", &ExpandClanRequest::Place);
        v("Join", &ExpandClanRequest::Join);
    }
};

/// -1 means that there is no limit.
struct FindClansRequest {
    static constexpr std::string_view Type = "FindClans";
    using Reply = std::vector<Data::ClanSummary>;

    std::optional<std::string> NameSubstring;
    std::optional<ClubTypes> Location;
    bool OnlyClubsCanJoin = false;
    // Each end of a range can be left open by itself: a minimum of 1000 with a maximum of -1 asks
    // for ratings from 1000 upwards.
    std::int32_t MinRating = -1;
    std::int32_t MaxRating = -1;
    std::int32_t MinMembers = -1;
    std::int32_t MaxMembers = -1;
    std::int32_t MyELO = 0;  // sent only with `OnlyClubsCanJoin`

    // Works on the finished JSON, so the name removed must match the one in `Fields`. With
    // `OnlyClubsCanJoin` false, a MyELO of 1200 is dropped; with true it stays. Removal is needed
    // because 0 would read as a real rating, not as a missing one.
    void AdjustArguments(engine::Json& arguments) const {
        if (!OnlyClubsCanJoin) arguments.Remove("MyELO");
    }

    template <class V> static void Fields(V& v) {
        v("ClanNameSubstring", &FindClansRequest::NameSubstring);
        v("Location", &FindClansRequest::Location);
        v("OnlyClubsCanJoin", &FindClansRequest::OnlyClubsCanJoin);
        v("MinRating", &FindClansRequest::MinRating);
        v("MaxRating", &FindClansRequest::MaxRating);
        v("MinMembers", &FindClansRequest::MinMembers);
        v("MaxMembers", &FindClansRequest::MaxMembers);
        v("MyELO", &FindClansRequest::MyELO);
    }
};

// Takes no filter, unlike FindClansRequest, but answers with the same kind of list, so the results
// can be handled alike.
struct GetRecommendedClansRequest {
    static constexpr std::string_view Type = "GetRecommendedClans";
    using Reply = std::vector<Data::ClanSummary>;
};

struct GetTopClansRequest {
    static constexpr std::string_view Type = "GetTopClans";
    using Reply = std::vector<Data::ClanSummary>;
};

}  // namespace Networking::Messages
