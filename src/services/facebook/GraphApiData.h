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

/// Why the social network has refused a request.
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

struct GetFriendsSummary {
    std::int32_t TotalCount = 0;

    template <class V> static void Fields(V& v) { v("total_count", &GetFriendsSummary::TotalCount); }
};

/// The friends who play too.
struct GetFriendsResult {
    std::vector<User> Data;
    GetFriendsSummary Summary;

    template <class V> static void Fields(V& v) {
        v("data", &GetFriendsResult::Data);
        v("summary", &GetFriendsResult::Summary);
    }
};

}  // namespace Networking::GraphApiData
