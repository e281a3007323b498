/*
 * Keeps a list of clubs in memory that stands in for the server's. Lookups hand out pointers into
 * the list, and callers change clubs through them, so a change is seen by later queries. The list
 * starts with preset clubs and returns to them when `restoreClans` runs, which ends the life of
 * the clubs handed out before.
 */
#include "backend/local/FakeBackend.h"

#include <algorithm>
#include <deque>

#include "data/profile/PlayerData.h"
#include "engine/base/Statics.h"
#include "engine/math/Random.h"

namespace Networking::Local::FakeBackend {
namespace {

std::deque<Data::ClanInfo> PresetClans() {
    return {{.Id = "0XA0B0C0", .Name = "Default", .Icon = "clan1"},
            {.Id = "0XA0B0C1",
             .Name = "Black Dragon",
             .Icon = "clan2",
             .Members = {{.Name = "Test player 1"}, {.Name = "Test player 2"}, {.Name = "Test player 3"}}},
            {.Id = "0XA0B0C2",
             .Name = "Barbarians",
             .Icon = "clan3",
             .Members = {{.Name = "Test player 4"}, {.Name = "Test player 5"}, {.Name = "Test player 6"}}}};
}

// A deque, because adding a club at its end leaves references to the others valid. A vector could
// move them when it grows.
std::deque<Data::ClanInfo> clans = PresetClans();

const engine::StaticReset restoreClans{[] { clans = PresetClans(); }};

// Compares the chosen member of each club and returns the first match, so one search serves both
// ids and names.
Data::ClanInfo* Find(std::string Data::ClanInfo::*member, std::string_view value) {
    const auto found = std::ranges::find(clans, value, member);
    return found == clans.end() ? nullptr : &*found;
}

}  // namespace

Data::ClanInfo* GetClanInfo(std::string_view id) {
    return Find(&Data::ClanInfo::Id, id);
}

Data::ClanInfo* FindClanByName(std::string_view name) {
    return Find(&Data::ClanInfo::Name, name);
}

// Does not check whether the name is taken; the caller does that with FindClanByName first.
Data::ClanInfo& CreateClan(std::string name) {
    // The preset ids contain digits and so cannot equal a new one, but an id created earlier
    // could, hence the repeated draw.
    std::string id = NewId();
    while (GetClanInfo(id)) id = NewId();
    return clans.emplace_back(Data::ClanInfo{.Id = std::move(id), .Name = std::move(name)});
}

std::vector<Data::ClanSummary> QueryClans() {
    constexpr std::size_t most = 50;
    std::vector<Data::ClanSummary> summaries;
    for (const Data::ClanInfo& clan : clans) {
        // Tested before adding, so the list stops at exactly 50, in the order in which the clubs
        // were added.
        if (summaries.size() == most) break;
        summaries.push_back({.Id = clan.Id,
                             .Name = clan.Name,
                             .Icon = clan.Icon,
                             .MembersCount = static_cast<std::int32_t>(clan.Members.size())});
    }
    return summaries;
}

Data::ClanMemberSummary PlayerDataToClanMember(const PlayerData& player, Data::ClanRole role) {
    return {.PlayerId = player.ID, .Name = player.Name, .EloRating = player.EloRating, .Role = role};
}

std::string NewId() {
    std::string id(8, 'A');
    // The divisor is 26, so a remainder of 0 gives 'A' and 25 gives 'Z'.
    for (char& letter : id) letter = static_cast<char>('A' + engine::Random::Entropy() % ('Z' - 'A' + 1));
    return id;
}

}  // namespace Networking::Local::FakeBackend
