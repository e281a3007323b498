#pragma once

#include <functional>
#include <memory>

#include "server/Box.h"

struct PlayerData;

/// The real server in a box, for the life of a test: at the address of server 0, in the rig's data folder, with a new
/// world, and with passwords and matches that take no time. It needs a running rig.
///
///     Server::Administration::AdvanceClock(server.Box().File(), /*hours*/ 4);
class TestServer {
public:
    TestServer();
    TestServer(const TestServer&) = delete;
    ~TestServer();

    Server::Box& Box() { return _box; }

    /// Changes what is stored of a player. The game hears of it at the next login.
    void EditProfile(const std::string& playerId, const std::function<void(PlayerData&)>& edit);

    const std::string Origin;

private:
    Server::Box _box;
};
