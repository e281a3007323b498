#pragma once

#include <memory>

struct PlayerData;

/// A friend from the social network who also plays: see PlayerController::GetFriendsAsync.
struct IngameFriendInfo {
    std::shared_ptr<PlayerData> UserData;  // also tells where the files of the friend's agent are
};
