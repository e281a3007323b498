#pragma once

#include <cstdint>
#include <string>
#include <vector>

namespace Facebook {
enum class FBErrorCode {
    UnrecognizedError = -1,
    NoError = 0,
    OAuthException = 100,
    InvalidSessionKey = 102,
    InvalidOAuthToken = 190
};
}

namespace Networking::GraphApiData {

/// The reason why the social network has refused a request.
struct ErrorData {
    std::string Message;
    std::string Type;
    Facebook::FBErrorCode Code = Facebook::FBErrorCode::NoError;
    std::int32_t ErrorSubcode = 0;
    std::string ErrorUserTitle;
    std::string ErrorUserMsg;
    std::string TraceId;

    template <class V> static void Fields(V& v) {
        v("message", &ErrorData::Message);
        v("type", &ErrorData::Type);
        v("code", &ErrorData::Code);
        v("error_subcode", &ErrorData::ErrorSubcode);
        v("error_user_title", &ErrorData::ErrorUserTitle);
        v("error_user_msg", &ErrorData::ErrorUserMsg);
        v("fbtrace_id", &ErrorData::TraceId);
    }
};

struct User {
    std::string Id;
    std::string Name;

    template <class V> static void Fields(V& v) {
        v("id", &User::Id);
        v("name", &User::Name);
    }
};

struct PictureData {
    std::int32_t Silhouette = 0;
    std::string Url;

    /// Whether the person has no picture, and the network shows one of its own.
    bool IsSilhouette() const { return Silhouette != 0; }

    template <class V> static void Fields(V& v) {
        v("is_silhouette", &PictureData::Silhouette);
        v("url", &PictureData::Url);
    }
};

struct Picture {
    PictureData Data;

    template <class V> static void Fields(V& v) { v("data", &Picture::Data); }
};

/// A friend who does not play yet.
struct UserInvitableFriend {
    std::string Id;
    std::string Name;
    GraphApiData::Picture Picture;

    template <class V> static void Fields(V& v) {
        v("id", &UserInvitableFriend::Id);
        v("name", &UserInvitableFriend::Name);
        v("picture", &UserInvitableFriend::Picture);
    }
};

/// Where the next and the previous part of a list begin; only the network understands these texts.
struct Cursors {
    std::string After;
    std::string Before;

    template <class V> static void Fields(V& v) {
        v("after", &Cursors::After);
        v("before", &Cursors::Before);
    }
};

struct Paging {
    GraphApiData::Cursors Cursors;

    template <class V> static void Fields(V& v) { v("cursors", &Paging::Cursors); }
};

struct GetFriendsSummary {
    std::int32_t TotalCount = 0;

    template <class V> static void Fields(V& v) { v("total_count", &GetFriendsSummary::TotalCount); }
};

/// The friends who also play.
struct GetFriendsResult {
    std::vector<User> Data;
    GraphApiData::Paging Paging;
    GetFriendsSummary Summary;

    template <class V> static void Fields(V& v) {
        v("data", &GetFriendsResult::Data);
        v("paging", &GetFriendsResult::Paging);
        v("summary", &GetFriendsResult::Summary);
    }
};

struct GetUserInvitableFriendsResult {
    std::vector<UserInvitableFriend> Data;
    GraphApiData::Paging Paging;

    template <class V> static void Fields(V& v) {
        v("data", &GetUserInvitableFriendsResult::Data);
        v("paging", &GetUserInvitableFriendsResult::Paging);
    }
};

struct InviteFriendsResult {
    bool DidComplete = false;
    std::int32_t CallbackId = 0;

    template <class V> static void Fields(V& v) {
        v("did_complete", &InviteFriendsResult::DidComplete);
        v("callback_id", &InviteFriendsResult::CallbackId);
    }
};

}  // namespace Networking::GraphApiData
