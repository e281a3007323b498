#include "server/BodyMemory.h"

#include <algorithm>
#include <limits>
#include <utility>

#include "engine/base/DateTime.h"

namespace Server {

void BodyMemory::Append(Body& body, engine::ByteView piece) {
    body.Bytes.insert(body.Bytes.end(), piece.begin(), piece.end());
    if (body.Bytes.size() <= SmallBody) return;

    const std::size_t more = _large.insert(&body).second ? body.Bytes.size() : piece.size();
    for (const Owner& owner : body.Owners) _held[owner.Name] += more;
    for (const Owner& owner : body.Owners) {
        if (!body.IsGivenUp && _held[owner.Name] > owner.Most) GiveUpSlowestOf(owner.Name);
    }
}

engine::Bytes BodyMemory::Release(Body& body) {
    if (_large.erase(&body) > 0) {
        for (const Owner& owner : body.Owners) {
            if ((_held[owner.Name] -= body.Bytes.size()) == 0) _held.erase(owner.Name);
        }
    }
    return std::exchange(body.Bytes, {});
}

void BodyMemory::GiveUpSlowestOf(const std::string& owner) {
    const auto speed = [now = engine::MonotonicMilliseconds(), &owner](const Body* body) {
        const bool isOwned = std::ranges::count(body->Owners, owner, &Owner::Name) > 0;
        return isOwned ? static_cast<double>(body->Bytes.size()) / static_cast<double>(now - body->Start + 1)
                       : std::numeric_limits<double>::infinity();
    };
    Body& slowest = **std::ranges::min_element(_large, {}, speed);
    Release(slowest);
    slowest.IsGivenUp = true;
}

}  // namespace Server
