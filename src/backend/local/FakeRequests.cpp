/*
 * Answers club requests from the FakeBackend. Each function reads or changes the stored clubs
 * first and then passes the outcome to Answer, which wraps it in a finished request. The response
 * is turned into JSON at that moment, so changes must be made before Answer is called, and later
 * ones do not show in the reply.
 */
#include "backend/local/FakeRequests.h"

#include "backend/local/FakeBackend.h"
#include "backend/local/FakeRequestTask.h"
#include "core/runtime/AutobugAssertation.h"
#include "data/profile/PlayerData.h"

namespace Networking::Local {
namespace {

// The reply type follows from the message, so a message without a Reply, such as LeaveClanRequest,
// gives a request without a result.
template <Message M> RequestTaskPtr<ReplyOf<M>> Answer(const M& request, const ResponseMessage<ReplyOf<M>>& response) {
    return std::make_shared<FakeRequestTask<ReplyOf<M>>>(request, response);
}

// For callers that take the club's existence for granted. A lookup that may miss should use
// GetClanInfo and answer with a status, as FakeSendGetClanInfo does.
Data::ClanInfo& ExistingClan(std::string_view id) {
    Data::ClanInfo* clan = FakeBackend::GetClanInfo(id);
    AutobugAssertation::IsNotNull(clan, "clan != null");
    return *clan;
}

}  // namespace

RequestTaskPtr<Data::ClanInfo> FakeSendGetClanInfo(const Messages::GetClanInfoRequest& request) {
    const Data::ClanInfo* clan = FakeBackend::GetClanInfo(request.ClanId);
    if (!clan) return Answer(request, {{.Status = ResponseStatus::ClanNotFound}});
    return Answer(request, {{}, *clan});
}

RequestTaskPtr<Data::ClanInfo> FakeSendCreateClan(const Messages::CreateClanRequest& request,
                                                  const PlayerData& player) {
    // Checked before creating, so a refused request leaves the list unchanged. Names that differ
    // only in case count as different.
    if (FakeBackend::FindClanByName(request.Name)) return Answer(request, {{.Status = ResponseStatus::ClanNameTaken}});

    Data::ClanInfo& clan = FakeBackend::CreateClan(request.Name);
    clan.Members.push_back(FakeBackend::PlayerDataToClanMember(player, Data::ClanRole::Leader));
    return Answer(request, {{}, clan});
}

// Makes no selection: the answer is simply the first clubs of the list.
RequestTaskPtr<std::vector<Data::ClanSummary>> FakeSendGetRecommendedClans(
    const Messages::GetRecommendedClansRequest& request) {
    return Answer(request, {{}, FakeBackend::QueryClans()});
}

RequestTaskPtr<Data::ClanMembershipRequest> FakeSendJoinClan(const Messages::JoinClanRequest& request,
                                                             const PlayerData& player) {
    ExistingClan(request.ClanId).Members.push_back(FakeBackend::PlayerDataToClanMember(player, Data::ClanRole::Member));
    // There is no waiting for approval: the player is already a member, so the membership request
    // is reported as accepted.
    const Data::ClanMembershipRequest membership{FakeBackend::NewId(), player.ID,
                                                 Data::ClanMembershipRequestStatus::Accepted};
    return Answer(request, {{}, membership});
}

// The club is taken from the player's own record, as the message carries no id. If the player is
// not among the members, nothing is removed and the answer is still a success.
RequestTaskPtr<> FakeLeaveClan(const Messages::LeaveClanRequest& request, const PlayerData& player) {
    std::erase_if(ExistingClan(player.Clan.ClanId).Members,
                  [&](const Data::ClanMemberSummary& member) { return member.PlayerId == player.ID; });
    return Answer(request, {});
}

}  // namespace Networking::Local
