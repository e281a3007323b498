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
    visitor.WaitingSince = engine::MonotonicMilliseconds();
    LimitConnectionsOf(visitor.Address);
    return visitor;
}

void Visitors::Move(Visitor& visitor, const std::string& address) {
    if (visitor.Address == address) return;

    visitor.Address = address;
    LimitConnectionsOf(address);
}

void Visitors::Leave(const Visitor& visitor) {
    _visitors.remove_if([&](const Visitor& other) { return &other == &visitor; });
}

void Visitors::GiveTime(Visitor& visitor, std::size_t bytes) {
    visitor.Deadline =
        engine::MonotonicMilliseconds() + LeastTime + static_cast<std::int64_t>(bytes / SlowestBytesPerMillisecond);
}

void Visitors::LimitConnectionsOf(const std::string& address) {
    std::vector<Visitor*> visitors;
    for (Visitor& visitor : _visitors) {
        if (visitor.Address == address && !visitor.IsClosed) visitors.push_back(&visitor);
    }
    if (visitors.size() > MostOfAddress) Close(**std::ranges::min_element(visitors, {}, &Visitor::Deadline));
}

void Visitors::CloseLate() {
    const std::int64_t now = engine::MonotonicMilliseconds();
    for (Visitor& visitor : _visitors) {
        if (!visitor.IsClosed && visitor.Deadline < now) Close(visitor);
    }
}

void Visitors::MakeRoom() {
    std::vector<Visitor*> open;
    std::map<std::string_view, int> held;
    for (Visitor& visitor : _visitors) {
        if (!visitor.IsClosed) open.push_back(&visitor);
    }
    if (open.size() <= _most) return;

    for (const Visitor* visitor : open) ++held[visitor->Address];
    for (std::size_t count = open.size(); count > _most; --count) {
        Visitor& next = **std::ranges::min_element(open, {}, [&](const Visitor* visitor) {
            return std::tuple(visitor->IsClosed, -held[visitor->Address], !visitor->WaitingSince,
                              visitor->WaitingSince);
        });
        --held[next.Address];
        Close(next);
    }
}

}  // namespace Server
