#pragma once

#include <cstdint>
#include <list>
#include <string>

namespace Server {

/// Whoever is connected to a Listener. Nobody can keep others out by holding many connections, or by being slow.
class Visitors {
public:
    static constexpr int MostOfAddress = 200;

    struct Visitor {
        std::string Address;
        int Socket = 0;
        std::int64_t Deadline = 0;  // on the monotonic clock, in milliseconds
        bool IsClosed = false;
    };

    // If the address has too many connections after one of these, the one whose time ends first is closed.
    Visitor& Enter(std::string address, int socket);
    /// For a connection through a web server, which tells with each request from whom it comes.
    void Move(Visitor& visitor, const std::string& address);
    void Leave(const Visitor& visitor);

    /// From now on the visitor has time to send or to receive so many bytes.
    static void GiveTime(Visitor& visitor, std::size_t bytes = 0);

    void CloseLate();

private:
    void LimitConnectionsOf(const std::string& address);

    std::list<Visitor> _visitors;  // a list, because the library holds their addresses
};

}  // namespace Server
