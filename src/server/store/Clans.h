#pragma once

#include <set>

#include "data/competition/ClanInfo.h"
#include "server/store/Database.h"

namespace Server {

/// A clan. The players' profiles tell who belongs to it: `Info.Members` is filled from them, and never stored.
struct Clan {
    Data::ClanInfo Info;
    std::set<std::string> Sponsors;  // everybody who has paid for a place, also before joining

    /// The sum of the members' ratings.
    std::int32_t Rating() const;
    std::int32_t FreePlaces() const { return Info.MaxMembersCount - static_cast<std::int32_t>(Info.Members.size()); }

    template <class V> static void Fields(V& v) {
        v("Info", &Clan::Info);
        v("Sponsors", &Clan::Sponsors);
    }
};

/// All clans, with the members from the profiles that have been flushed, and the best members first.
class Clans {
public:
    explicit Clans(Database& db) : _db(db) {}

    std::optional<Clan> Find(std::string_view id) const;
    /// The oldest clan comes first.
    std::vector<Clan> All() const;
    /// Finds the name in upper or lower case.
    std::optional<std::string> IdOfName(std::string_view name) const;

    /// Adds the clan, or replaces the one with this id.
    void Save(Clan clan);
    void Remove(std::string_view id);

private:
    Clan WithMembers(const std::string& record) const;

    Database& _db;
};

}  // namespace Server
