#pragma once

#include <cstdint>
#include <list>
#include <optional>
#include <string>

namespace Server {

/// Whoever is connected to a Listener. Nobody can keep others out by holding many connections, or by being slow.
class Visitors {
public:
    static constexpr int MostOfAddress = 200;

    explicit Visitors(std::size_t most) : _most(most) {}

    struct Visitor {
        std::string Address;
        int Socket = 0;
        // On the monotonic clock, in milliseconds
        std::int64_t Deadline = 0;
        std::optional<std::int64_t> WaitingSince;  // for the visitor's request; none while that is being answered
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
    /// If there are too many connections in all, whoever has most gives some up: first the one whose request has been
    /// awaited longest, and last those that are being answered.
    void MakeRoom();

private:
    void LimitConnectionsOf(const std::string& address);

    std::size_t _most;
    std::list<Visitor> _visitors;  // a list, because the library holds their addresses
};

}  // namespace Server
