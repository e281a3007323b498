/*
 * Describes requests about accounts, friends and support, together with their replies. In each
 * message `Type` is the name of the request, `Reply` the record that comes back, and `Fields`
 * pairs each JSON name with a member. The quoted names are the contract with the server, so a
 * member can be renamed freely but its quoted name cannot. A message without `Reply` yields only
 * success or failure, and one without `Fields` has no arguments of its own.
 */
#pragma once

#include <memory>
#include <vector>

#include "backend/messages/RequestMessage.h"
#include "data/profile/PlayerData.h"

namespace Networking::Messages {

// The JSON names of the two addresses lack the "Url" of the members, and hold the primary and
// secondary part of the friend's knowledge.
struct FriendInfo {
    std::shared_ptr<PlayerData> UserData;
    std::string ACDataUrl;
    std::string ACDataUrlSec;

    template <class V> static void Fields(V& v) {
        v("UserData", &FriendInfo::UserData);
        v("ACData", &FriendInfo::ACDataUrl);
        v("ACDataSec", &FriendInfo::ACDataUrlSec);
    }
};

// The list sits inside an object under "Friends", unlike the reply to FindPlayersByName, which is
// a bare list.
struct GetUserFriendsResponse {
    std::vector<FriendInfo> Friends;

    template <class V> static void Fields(V& v) { v("Friends", &GetUserFriendsResponse::Friends); }
};

struct GetUserFriendsRequest {
    static constexpr std::string_view Type = "GetUserFriends";
    using Reply = GetUserFriendsResponse;
};

struct FindPlayerByFacebookIdResponse {
    std::string FacebookId;
    std::string Name;
    std::string Id;

    // The player's id is "PlayerID" here but "LID" in FindLinkedPlayerResponse, so the two replies
    // cannot share one list of fields.
    template <class V> static void Fields(V& v) {
        v("FBID", &FindPlayerByFacebookIdResponse::FacebookId);
        v("Name", &FindPlayerByFacebookIdResponse::Name);
        v("PlayerID", &FindPlayerByFacebookIdResponse::Id);
    }
};

struct FindPlayerByFacebookIdRequest {
    static constexpr std::string_view Type = "FindPlayerByFBID";
    using Reply = FindPlayerByFacebookIdResponse;

    std::string FacebookId;

    template <class V> static void Fields(V& v) { v("FBID", &FindPlayerByFacebookIdRequest::FacebookId); }
};

struct FindLinkedPlayerResponse {
    std::string LinkedName;
    std::string CurrentName;  // the name of the player who asks
    std::string PlayerId;

    template <class V> static void Fields(V& v) {
        v("LName", &FindLinkedPlayerResponse::LinkedName);
        v("CName", &FindLinkedPlayerResponse::CurrentName);
        v("LID", &FindLinkedPlayerResponse::PlayerId);
    }
};

/// Asks to which player a provider's account is linked.
struct FindLinkedPlayerRequest {
    static constexpr std::string_view Type = "FindLinkedPlayer";
    using Reply = FindLinkedPlayerResponse;

    // Read together with `Id`: the id belongs to the provider's account, while the player's id
    // comes back in the reply.
    std::string AuthType;
    std::string Id;

    template <class V> static void Fields(V& v) {
        v("AuthType", &FindLinkedPlayerRequest::AuthType);
        v("ID", &FindLinkedPlayerRequest::Id);
    }
};

/// Removes the link to a provider's account from another player.
struct UnlinkOldUser {
    static constexpr std::string_view Type = "UnlinkOldUser";

    std::string AuthType;
    // Free JSON, passed on without a fixed structure, so the caller must give it the form that
    // fits `AuthType`.
    engine::Json AuthData;

    template <class V> static void Fields(V& v) {
        v("AuthType", &UnlinkOldUser::AuthType);
        v("AuthData", &UnlinkOldUser::AuthData);
    }
};

// Needs only a Facebook id, where UnlinkOldUser takes the provider and its JSON data.
struct FBUnlinkOldUser {
    static constexpr std::string_view Type = "FB_UnlinkOldUser";

    std::string FacebookId;

    template <class V> static void Fields(V& v) { v("FBID", &FBUnlinkOldUser::FacebookId); }
};

/// A message to the support.
struct SaveLogEntryRequest {
    static constexpr std::string_view Type = "SaveLogEntry";

    std::string EntryType;  // "Support" or "DoNotLike"
    std::string Message;
    engine::Json Debug;

    template <class V> static void Fields(V& v) {
        // This argument "Type" is the kind of entry. It is separate from the static `Type`, which
        // names the request, and the member is called EntryType to keep the two apart.
        v("Type", &SaveLogEntryRequest::EntryType);
        v("Message", &SaveLogEntryRequest::Message);
        v("Debug", &SaveLogEntryRequest::Debug);
    }
};

/// For developers only. The reply is a list of ids.
struct FindPlayersByName {
    static constexpr std::string_view Type = "FindPlayersByName";
    using Reply = std::vector<std::string>;

    std::string Name;

    template <class V> static void Fields(V& v) { v("Name", &FindPlayersByName::Name); }
};

// Has neither arguments nor a reply record, so its outcome is just whether the request succeeds.
struct PingRequest {
    static constexpr std::string_view Type = "Ping";
};

// The request name is "ResetUser", not the name of the struct.
struct ResetAccountRequest {
    static constexpr std::string_view Type = "ResetUser";
};

// Carries no player id, so the caller cannot choose another player through it.
struct DeleteCurrentPlayerRequest {
    static constexpr std::string_view Type = "DeleteCurrentPlayer";
};

}  // namespace Networking::Messages
