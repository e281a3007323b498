#include "server/store/Players.h"

#include "data/catalogue/GameConfig.h"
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

void Players::Remove(const std::string& id) {
    _loaded.erase(id);
    _db.Run("DELETE FROM players WHERE id = ?", id);
    _db.Run("DELETE FROM player_records WHERE id = ?", id);
}

const Player* Players::FindStandIn(const std::string& id) const {
    const auto standIn = _standIns.find(id);
    return standIn == _standIns.end() ? nullptr : &standIn->second;
}

const Player& Players::PutStandIn(Player player) {
    return _standIns[player.Id()] = std::move(player);
}

void Players::Flush() {
    for (auto& [id, entry] : _loaded) {
        if (entry.IsEdited) Write(entry);
    }
}

Players::Entry* Players::Load(const std::string& id) {
    if (const auto loaded = _loaded.find(id); loaded != _loaded.end()) return &loaded->second;

    auto rows = _db.Rows<std::string, std::int32_t>(
        "SELECT record, rating FROM player_records JOIN players USING (id) WHERE id = ?", id);
    if (rows.empty()) return nullptr;

    auto& [record, rating] = rows.front();
    const auto json = engine::Json::TryParse(record);
    if (!json) throw StoreError::Unreadable(_db.Path());

    Entry& entry = _loaded[id] = {json->As<Player>(), std::move(record)};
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
    _db.Run("REPLACE INTO player_records VALUES (?, ?)", profile.ID, record);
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
        R"(SELECT id FROM players WHERE base_rating > 0 AND clan = '' AND rating >= ? AND level >= ?
           ORDER BY abs(rating - ?), no LIMIT 1)",
        minRating, GameConfig::UnlockJoinClanPlayerLevel, rating);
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

Players::Records Players::ReadableRecords(Database& db) {
    constexpr int widestGap = 1'000'000;  // between two rows, because each change moves a record to the end
    Records records;
    // The next row to look for. A search for "greater than the last one" would read that one's page, which may be
    // damaged.
    std::int64_t row = 0;
    for (int damaged = 0; damaged < widestGap;) {
        const bool isReadable = SparingDamage([&] {
            const auto next = db.Rows<std::int64_t, std::string, std::string>(
                "SELECT rowid, id, record FROM player_records NOT INDEXED WHERE rowid >= ? ORDER BY rowid LIMIT 1",
                row);
            // Where a page has the content of another one, the search may go back, and would never end.
            if (!next.empty() && std::get<0>(next.front()) < row) throw StoreError::Damaged(db.Path());

            damaged = next.empty() ? widestGap : 0;
            for (const auto& [number, id, record] : next) {
                row = number + 1;
                if (engine::Json::TryParse(record)) records[id] = record;
            }
        });
        if (!isReadable) ++row, ++damaged;
    }
    return records;
}

bool Players::AreRecordsDamaged(Database& db, const Records& readable) {
    if (db.Any("SELECT 1 FROM sqlite_schema WHERE name = 'damaged_records'")) return false;

    return db.Value<std::size_t>("SELECT count(*) FROM players") != readable.size() ||
           db.Value<std::string>("SELECT integrity_check FROM pragma_integrity_check('player_records') LIMIT 1") !=
               "ok";
}

std::vector<Players::Lost> Players::ReplaceRecords(const Records& readable) {
    _db.Execute(R"(ALTER TABLE player_records RENAME TO damaged_records;
                   CREATE TABLE player_records (id TEXT PRIMARY KEY, record TEXT))");
    for (const auto& [id, record] : readable) _db.Run("INSERT INTO player_records VALUES (?, ?)", id, record);

    std::vector<Lost> lost;
    for (const auto& row : _db.Rows<std::string, std::int32_t, std::int32_t, std::string, std::string, std::string>(
             R"(SELECT id, base_rating, rating, name, social_id, clan FROM players
                WHERE id NOT IN (SELECT id FROM player_records) ORDER BY no)")) {
        lost.push_back(std::make_from_tuple<Lost>(row));
    }
    return lost;
}

void Players::RateComputersAnew(const std::function<std::int32_t(std::int32_t)>& draw) {
    for (const auto& [no, base] : _db.Rows<std::int64_t, std::int32_t>(
             "SELECT no, base_rating FROM players WHERE base_rating > 0 ORDER BY no")) {
        _db.Run("UPDATE players SET rating = ? WHERE no = ?", draw(base), no);
    }
}

}  // namespace Server
