#pragma once

#include <set>

#include "data/competition/ClanInfo.h"
#include "server/store/Database.h"

namespace Server {

/// A clan. Who is in it stands in the players' profiles: `Info.Members` is filled from them, and never stored.
struct Clan {
    Data::ClanInfo Info;
    std::set<std::string> Sponsors;  // who has paid for a place, be it before joining

    /// The sum of the members' ratings.
    std::int32_t Rating() const;
    std::int32_t FreePlaces() const { return Info.MaxMembersCount - static_cast<std::int32_t>(Info.Members.size()); }

    template <class V> static void Fields(V& v) {
        v("Info", &Clan::Info);
        v("Sponsors", &Clan::Sponsors);
    }
};

/// All clans, with their members as they were last flushed, the best first.
class Clans {
public:
    explicit Clans(Database& db) : _db(db) {}

    std::optional<Clan> Find(std::string_view id) const;
    /// The oldest first.
    std::vector<Clan> All() const;
    /// Whatever its case.
    std::optional<std::string> IdOfName(std::string_view name) const;

    /// Adds or replaces.
    void Save(Clan clan);
    void Remove(std::string_view id);

private:
    Clan WithMembers(const std::string& record) const;

    Database& _db;
};

}  // namespace Server
