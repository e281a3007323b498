#pragma once

#include "backend/messages/ClanMessages.h"
#include "backend/requests/IRequestTask.h"

struct PlayerData;

/// Requests that the FakeBackend has answered already, for wherever a real one is expected. `player` is the sender.
namespace Networking::Local {

RequestTaskPtr<Data::ClanInfo> FakeSendGetClanInfo(const Messages::GetClanInfoRequest& request);
RequestTaskPtr<Data::ClanInfo> FakeSendCreateClan(const Messages::CreateClanRequest& request, const PlayerData& player);
RequestTaskPtr<std::vector<Data::ClanSummary>> FakeSendGetRecommendedClans(
    const Messages::GetRecommendedClansRequest& request);

// Both assert that the club exists.
RequestTaskPtr<Data::ClanMembershipRequest> FakeSendJoinClan(const Messages::JoinClanRequest& request,
                                                             const PlayerData& player);
RequestTaskPtr<> FakeLeaveClan(const Messages::LeaveClanRequest& request, const PlayerData& player);

}  // namespace Networking::Local
