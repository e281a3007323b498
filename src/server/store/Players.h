#pragma once

#include <span>

#include "data/competition/LeaderboardRecord.h"
#include "server/store/Database.h"
#include "server/store/Player.h"

namespace Server {

/// The players in the file. Each is read once and kept in memory until Forget; Flush writes the changed ones back. The
/// searches only find what has been flushed.
class Players {
public:
    enum class Among { Everybody, Computers };

    explicit Players(Database& db) : _db(db) {}

    const Player* Find(const std::string& id);
    /// These two throw if there is no player with this id.
    const Player& Get(const std::string& id);
    Player& Edit(const std::string& id);
    /// Adds the player, or replaces the one with the same id.
    Player& Put(Player player);

    /// Nothing may refer to the player any more.
    void Remove(const std::string& id);

    /// Somebody who is only in memory, and plays for the person with the same id; none if nobody does.
    const Player* FindStandIn(const std::string& id) const;
    const Player& PutStandIn(Player player);

    /// Updates the players' levels, and writes every player that has changed.
    void Flush();
    void Forget() {
        _loaded.clear();
        _standIns.clear();
    }

    /// Finds the name in upper or lower case.
    std::optional<std::string> IdOfName(std::string_view name) const;
    std::optional<std::string> IdOfSocialId(std::string_view socialId) const;
    std::vector<std::string> IdsWithNamePart(std::string_view part, int limit) const;
    /// Players who may be opponents, those with the nearest rating first.
    std::vector<std::string> IdsNear(std::int32_t rating, int count, Among among) const;
    /// The computer player without a clan whose rating is nearest, but at least `minRating`.
    std::optional<std::string> IdOfRecruit(std::int32_t rating, std::int32_t minRating) const;
    /// With an empty region, or a league level below 1, all players count.
    std::vector<Data::LeaderboardRecord> Best(std::string_view region, std::int32_t leagueLevel, int limit) const;

    /// What is known of a player without the record.
    struct Lost {
        std::string Id;
        std::int32_t BaseRating, Rating;
        std::string Name, SocialId, ClanId;
    };
    using Records = std::map<std::string, std::string>;  // by the player's id

    // These two are to be called outside a transaction: once it has met damaged data, it can write nothing more.
    static Records ReadableRecords(Database& db);
    /// Whether ReplaceRecords can help. It can do so only once.
    static bool AreRecordsDamaged(Database& db, const Records& readable);

    /// Puts these into a new table, because damaged pages can be neither read nor written. Returns all other players.
    std::vector<Lost> ReplaceRecords(const Records& readable);

    /// Gives every computer player a new rating, which `draw` computes from their base rating. No player may be in
    /// memory.
    void RateComputersAnew(const std::function<std::int32_t(std::int32_t)>& draw);

private:
    struct Entry {
        Player Value;
        std::string StoredRecord;
        bool IsEdited = false;
    };

    Entry* Load(const std::string& id);
    Entry& Require(const std::string& id);
    void Write(Entry& entry);

    Database& _db;
    std::map<std::string, Entry> _loaded;
    std::map<std::string, Player> _standIns;
};

}  // namespace Server
