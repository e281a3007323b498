#pragma once

#include <memory>

struct PlayerData;

/// A friend from the social network who plays too: PlayerController::GetFriendsAsync.
struct IngameFriendInfo {
    std::shared_ptr<PlayerData> UserData;  // with the addresses of the friend's agent
};
