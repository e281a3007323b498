#include "server/store/Clans.h"

#include "engine/base/Utf8.h"
#include "engine/formats/Json.h"

namespace Server {

std::int32_t Clan::Rating() const {
    std::int32_t sum = 0;
    for (const Data::ClanMemberSummary& member : Info.Members) sum += member.EloRating;
    return sum;
}

std::optional<Clan> Clans::Find(std::string_view id) const {
    const auto record = _db.Value<std::string>("SELECT record FROM clans WHERE id = ?", id);
    return record ? std::optional(WithMembers(*record)) : std::nullopt;
}

std::vector<Clan> Clans::All() const {
    std::vector<Clan> clans;
    for (const std::string& record : _db.Column<std::string>("SELECT record FROM clans ORDER BY no")) {
        clans.push_back(WithMembers(record));
    }
    return clans;
}

std::optional<std::string> Clans::IdOfName(std::string_view name) const {
    return _db.Value<std::string>("SELECT id FROM clans WHERE name_key = ?", engine::Utf8::ToLower(name));
}

void Clans::Save(Clan clan) {
    clan.Info.Members.clear();
    _db.Run("INSERT INTO clans VALUES (NULL, ?1, ?2, ?3) ON CONFLICT (id) DO UPDATE SET name_key = ?2, record = ?3",
            clan.Info.Id, engine::Utf8::ToLower(clan.Info.Name), engine::ToJson(clan).ToString());
}

void Clans::Remove(std::string_view id) {
    _db.Run("DELETE FROM clans WHERE id = ?", id);
}

Clan Clans::WithMembers(const std::string& record) const {
    Clan clan = engine::Json::Parse(record).As<Clan>();
    for (const auto& [id, name, rating, level, socialId] :
         _db.Rows<std::string, std::string, std::int32_t, std::int32_t, std::string>(
             "SELECT id, name, rating, level, social_id FROM players WHERE clan = ? ORDER BY rating DESC, no",
             clan.Info.Id)) {
        const Data::ClanRole role = id == clan.Info.LeaderId ? Data::ClanRole::Leader : Data::ClanRole::Member;
        clan.Info.Members.push_back({id, name, rating, level, role, socialId, clan.Sponsors.contains(id)});
    }
    return clan;
}

}  // namespace Server
