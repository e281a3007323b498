#pragma once

#include <algorithm>
#include <map>
#include <string>
#include <vector>

namespace Server {

/// The memory for requests that are still arriving.
class BodyMemory {
public:
    /// A body up to this size, in bytes, needs no share: whoever only plays never waits for memory.
    static constexpr std::size_t SmallBody = 64 << 10;

    // In bytes. Each holds at least two of the largest files.
    static constexpr std::size_t MostOfAll = 512 << 20;
    static constexpr std::size_t MostOfAddress = 128 << 20;
    static constexpr std::size_t MostOfAccount = 40 << 20;

    /// What is taken counts for each of its owners.
    struct Owner {
        std::string Name;
        std::size_t Most;
    };

    /// Returns false if one of the owners would have too much.
    bool Take(const std::vector<Owner>& owners, std::size_t bytes) {
        const auto hasRoom = [&](const Owner& owner) {
            const auto taken = _taken.find(owner.Name);
            return bytes + (taken == _taken.end() ? 0 : taken->second) <= owner.Most;
        };
        if (!std::ranges::all_of(owners, hasRoom)) return false;

        for (const Owner& owner : owners) _taken[owner.Name] += bytes;
        return true;
    }

    void GiveBack(const std::vector<Owner>& owners, std::size_t bytes) {
        for (const Owner& owner : owners) {
            if ((_taken[owner.Name] -= bytes) == 0) _taken.erase(owner.Name);
        }
    }

private:
    std::map<std::string, std::size_t> _taken;
};

}  // namespace Server
