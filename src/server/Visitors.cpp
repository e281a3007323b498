#include "server/Visitors.h"

#include <sys/socket.h>

#include "engine/base/DateTime.h"

namespace Server {

namespace {

constexpr std::int64_t LeastTime = 20'000;             // milliseconds
constexpr std::size_t SlowestBytesPerMillisecond = 8;  // a mobile phone far from any town

/// The library notices it, and then calls Leave.
void Close(Visitors::Visitor& visitor) {
    visitor.IsClosed = true;
    shutdown(visitor.Socket, SHUT_RDWR);
}

}  // namespace

Visitors::Visitor& Visitors::Enter(std::string address, int socket) {
    Visitor& visitor = _visitors.emplace_back(Visitor{std::move(address), socket});
    GiveTime(visitor);

    std::vector<Visitor*> neighbours;
    for (Visitor& other : _visitors) {
        if (other.Address == visitor.Address && !other.IsClosed) neighbours.push_back(&other);
    }
    if (neighbours.size() > MostOfAddress) Close(**std::ranges::min_element(neighbours, {}, &Visitor::Deadline));
    return visitor;
}

void Visitors::Leave(const Visitor& visitor) {
    _visitors.remove_if([&](const Visitor& other) { return &other == &visitor; });
}

void Visitors::GiveTime(Visitor& visitor, std::size_t bytes) {
    visitor.Deadline =
        engine::MonotonicMilliseconds() + LeastTime + static_cast<std::int64_t>(bytes / SlowestBytesPerMillisecond);
}

void Visitors::CloseLate() {
    const std::int64_t now = engine::MonotonicMilliseconds();
    for (Visitor& visitor : _visitors) {
        if (!visitor.IsClosed && visitor.Deadline < now) Close(visitor);
    }
}

}  // namespace Server
