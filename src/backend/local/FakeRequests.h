#pragma once

#include "backend/messages/ClanMessages.h"
#include "backend/requests/IRequestTask.h"

struct PlayerData;

/// Requests that the FakeBackend has answered already, to be used where a real request is expected. `player` is the
/// sender.
namespace Networking::Local {

RequestTaskPtr<Data::ClanInfo> FakeSendGetClanInfo(const Messages::GetClanInfoRequest& request);
RequestTaskPtr<Data::ClanInfo> FakeSendCreateClan(const Messages::CreateClanRequest& request, const PlayerData& player);
RequestTaskPtr<std::vector<Data::ClanSummary>> FakeSendGetRecommendedClans(
    const Messages::GetRecommendedClansRequest& request);

// These two fail an assertion if the club does not exist.
RequestTaskPtr<Data::ClanMembershipRequest> FakeSendJoinClan(const Messages::JoinClanRequest& request,
                                                             const PlayerData& player);
RequestTaskPtr<> FakeLeaveClan(const Messages::LeaveClanRequest& request, const PlayerData& player);

}  // namespace Networking::Local
