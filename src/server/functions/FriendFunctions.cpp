// Friends from the social network, and accounts that are linked to that network.

#include "backend/messages/AccountMessages.h"
#include "server/functions/FunctionTable.h"
#include "server/world/SocialLinks.h"

namespace Server {

namespace {

constexpr std::size_t MostFriends = 100;

/// The arguments are what the social network has told the client about the player.
engine::Json SetUserInfo(Call& call) {
    if (call.Account.SocialId.empty() || call.Arguments["id"].ToText() != call.Account.SocialId) return "Ignored";

    std::vector<std::string>& ids = call.Player.FriendSocialIds;
    ids.clear();
    for (const engine::Json& entry : call.Arguments["friends"]["data"].Items()) {
        const std::string id = entry["id"].ToText().value_or("");
        const bool isId = !id.empty() && id.size() <= SocialLinks::LongestId;
        if (isId && ids.size() < MostFriends && std::ranges::count(ids, id) == 0) ids.push_back(id);
    }
    return "OK";
}

engine::Json GetUserFriends(Call& call, const Messages::GetUserFriendsRequest&) {
    engine::Json reply;
    engine::Json& friends = reply.Set("Friends", engine::Json::Array());
    for (const std::string& socialId : call.Player.FriendSocialIds) {
        const std::optional<std::string> id = call.Store.Players.IdOfSocialId(socialId);
        if (!id) continue;

        const Player& player = call.Store.Players.Get(*id);
        const Messages::FriendInfo row{.ACDataUrl = call.Views.AddressOfKnowledge(player),
                                       .ACDataUrlSec = call.Views.AddressOf(player.Agent.SecondaryKnowledge)};
        friends.Add(engine::ToJson(row)).Set("UserData", call.Views.Profile(player.Profile, Views::Detail::Brief));
    }
    return reply;
}

/// The account with this social id. Refuses a caller who has not shown that the id is theirs.
Account OwnerOfLink(const Call& call, const std::string& socialId) {
    Require(call.Store.Accounts.HasProved(call.Account, socialId));
    return Found(call.Store.Accounts.FindBySocialId(socialId), Status::UserDataNotFound);
}

Messages::FindPlayerByFacebookIdResponse FindPlayerBySocialId(Call& call,
                                                              const Messages::FindPlayerByFacebookIdRequest& request) {
    const PlayerData& owner = call.Store.Players.Get(OwnerOfLink(call, request.FacebookId).Id).Profile;
    return {request.FacebookId, owner.Name, owner.ID};
}

Messages::FindLinkedPlayerResponse FindLinkedPlayer(Call& call, const Messages::FindLinkedPlayerRequest& request) {
    Require(request.AuthType == SocialLinks::Provider);
    const Messages::FindPlayerByFacebookIdResponse owner = FindPlayerBySocialId(call, {request.Id});
    return {owner.Name, call.Profile.Name, owner.Id};
}

void UnlinkSocialId(Call& call, const Messages::FBUnlinkOldUser& request) {
    const Account owner = OwnerOfLink(call, request.FacebookId);
    Require(!owner.PasswordHash.empty());  // otherwise nobody could ever log in to that career again
    SocialLinks::Set(call.Store, owner, "");
}

void UnlinkOldUser(Call& call, const Messages::UnlinkOldUser& request) {
    Require(request.AuthType == SocialLinks::Provider);
    UnlinkSocialId(call, {Found(request.AuthData["id"].ToText(), Status::ParamsNotDefined)});
}

}  // namespace

void AddFriendFunctions(FunctionTable& table) {
    table.Add("FB_SetUserInfo", SetUserInfo, FunctionTable::Bare);
    table.Add(GetUserFriends);
    table.Add(FindPlayerBySocialId);
    table.Add(FindLinkedPlayer);
    table.Add(UnlinkSocialId);
    table.Add(UnlinkOldUser);
}

}  // namespace Server
