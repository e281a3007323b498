#include "server/store/Players.h"

#include "engine/base/Utf8.h"
#include "engine/formats/Json.h"

namespace Server {

const Player* Players::Find(const std::string& id) {
    const Entry* entry = Load(id);
    return entry ? &entry->Value : nullptr;
}

const Player& Players::Get(const std::string& id) {
    return Require(id).Value;
}

Player& Players::Edit(const std::string& id) {
    Entry& entry = Require(id);
    entry.IsEdited = true;
    return entry.Value;
}

Player& Players::Put(Player player) {
    Entry& entry = _loaded[player.Id()];
    entry = {.Value = std::move(player), .IsEdited = true};
    Write(entry);  // at once, to number the rows in the order of adding
    return entry.Value;
}

void Players::Flush() {
    for (auto& [id, entry] : _loaded) {
        if (entry.IsEdited) Write(entry);
    }
}

Players::Entry* Players::Load(const std::string& id) {
    if (const auto loaded = _loaded.find(id); loaded != _loaded.end()) return &loaded->second;

    const auto rows = _db.Rows<std::int32_t, std::int32_t, std::string, std::string, std::string>(
        "SELECT rating, base_rating, name, social_id, clan FROM players WHERE id = ?", id);
    if (rows.empty()) return nullptr;

    const auto& [rating, baseRating, name, socialId, clanId] = rows.front();
    std::string record;
    const auto read = [&] {
        record = _db.Value<std::string>("SELECT record FROM player_records WHERE id = ?", id).value_or("");
    };
    const bool isComputer = baseRating > 0;
    isComputer ? void(SparingDamage(read)) : read();
    const auto json = engine::Json::TryParse(record);
    if (!json && !isComputer) throw StoreError::Unreadable(_db.Path());

    Entry& entry = _loaded[id] = {json ? json->As<Player>() : _makeComputer(id, baseRating, clanId), std::move(record),
                                  /*IsEdited*/ false, /*IsStandIn*/ !json};
    if (!json) {
        entry.Value.Profile.Name = name;
        entry.Value.Profile.FacebookId = socialId;
    }
    // The computer player's rating of this day is only in the table's column. If the record has another one, the player
    // counts as changed.
    if (std::exchange(entry.Value.Profile.EloRating, rating) != rating) entry.StoredRecord.clear();
    return &entry;
}

Players::Entry& Players::Require(const std::string& id) {
    Entry* entry = Load(id);
    if (!entry) throw engine::Exception("A record names a player who does not exist.");
    return *entry;
}

void Players::Write(Entry& entry) {
    const Player& player = entry.Value;
    PlayerData& profile = entry.Value.Profile;
    profile.RecalculateSkills(/*clampOriginalSkills*/ true, /*useEquipment*/ true);
    profile.RecalculateLevel();
    profile.RecalculateColors();

    std::string record = engine::ToJson(player).ToString();
    if (record == entry.StoredRecord) return;

    _db.Run(R"(INSERT INTO players VALUES (NULL, ?1, ?2, nullif(?3, ''), ?4, ?5, ?6, ?7, ?8, ?9, ?10, ?11)
               ON CONFLICT (id) DO UPDATE SET name = ?2, name_key = nullif(?3, ''), region = ?4, social_id = ?5, clan = ?6,
                   rating = ?7, level = ?8, league_level = ?9, base_rating = ?10, is_opponent = ?11)",
            profile.ID, profile.Name, engine::Utf8::ToLower(profile.Name), profile.RegionForLeaderboard,
            profile.FacebookId, profile.Clan.ClanId, profile.EloRating, profile.PlayerCharacterParams.Level,
            profile.LeagueLevel, player.BaseRating, player.IsOpponent());
    if (!entry.IsStandIn) _db.Run("REPLACE INTO player_records VALUES (?, ?)", profile.ID, record);
    entry.StoredRecord = std::move(record);
}

std::optional<std::string> Players::IdOfName(std::string_view name) const {
    return _db.Value<std::string>("SELECT id FROM players WHERE name_key = ?", engine::Utf8::ToLower(name));
}

std::optional<std::string> Players::IdOfSocialId(std::string_view socialId) const {
    return _db.Value<std::string>("SELECT id FROM players WHERE social_id = nullif(?, '')", socialId);
}

std::vector<std::string> Players::IdsWithNamePart(std::string_view part, int limit) const {
    return _db.Column<std::string>("SELECT id FROM players WHERE instr(name_key, ?) ORDER BY length(name), no LIMIT ?",
                                   engine::Utf8::ToLower(part), limit);
}

std::vector<std::string> Players::IdsNear(std::int32_t rating, int count, Among among) const {
    // Each half reads only the first rows of an index.
    constexpr Sql everybody = R"(
        SELECT id FROM (SELECT * FROM (SELECT id, no, rating - ?1 AS distance FROM players
                                       WHERE is_opponent AND rating >= ?1 ORDER BY rating, no LIMIT ?2)
                        UNION ALL
                        SELECT * FROM (SELECT id, no, ?1 - rating FROM players
                                       WHERE is_opponent AND rating < ?1 ORDER BY rating DESC, no LIMIT ?2))
        ORDER BY distance, no LIMIT ?2)";
    constexpr Sql computers = R"(
        SELECT id FROM (SELECT * FROM (SELECT id, no, rating - ?1 AS distance FROM players
                                       WHERE base_rating > 0 AND rating >= ?1 ORDER BY rating, no LIMIT ?2)
                        UNION ALL
                        SELECT * FROM (SELECT id, no, ?1 - rating FROM players
                                       WHERE base_rating > 0 AND rating < ?1 ORDER BY rating DESC, no LIMIT ?2))
        ORDER BY distance, no LIMIT ?2)";
    return _db.Column<std::string>(among == Among::Computers ? computers : everybody, rating, count);
}

std::optional<std::string> Players::IdOfRecruit(std::int32_t rating, std::int32_t minRating) const {
    return _db.Value<std::string>(
        "SELECT id FROM players WHERE base_rating > 0 AND clan = '' AND rating >= ? ORDER BY abs(rating - ?), no LIMIT "
        "1",
        minRating, rating);
}

std::vector<Data::LeaderboardRecord> Players::Best(std::string_view region, std::int32_t leagueLevel, int limit) const {
    std::vector<Data::LeaderboardRecord> best;
    for (const auto& row : _db.Rows<bool, std::string, std::string, std::int32_t, std::string, std::int32_t>(
             R"(SELECT base_rating > 0, id, social_id, rating, name, level FROM players
                WHERE name <> '' AND (?1 = '' OR region = ?1) AND (?2 < 1 OR league_level = ?2)
                ORDER BY rating DESC, no LIMIT ?3)",
             region, leagueLevel, limit)) {
        best.push_back(std::make_from_tuple<Data::LeaderboardRecord>(row));
    }
    return best;
}

void Players::RateComputersAnew(const std::function<std::int32_t(std::int32_t)>& draw) {
    for (const auto& [no, base] : _db.Rows<std::int64_t, std::int32_t>(
             "SELECT no, base_rating FROM players WHERE base_rating > 0 ORDER BY no")) {
        _db.Run("UPDATE players SET rating = ? WHERE no = ?", draw(base), no);
    }
}

}  // namespace Server
