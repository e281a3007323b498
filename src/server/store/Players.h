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

    using Maker = std::function<Player(const std::string& id, std::int32_t baseRating, const std::string& clanId)>;

    /// `makeComputer` is for computer players whose records are damaged.
    Players(Database& db, Maker makeComputer) : _db(db), _makeComputer(std::move(makeComputer)) {}

    const Player* Find(const std::string& id);
    /// These two throw if there is no player with this id.
    const Player& Get(const std::string& id);
    Player& Edit(const std::string& id);
    /// Adds the player, or replaces the one with the same id.
    Player& Put(Player player);

    /// Updates the players' levels, and writes every player that has changed.
    void Flush();
    void Forget() { _loaded.clear(); }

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

    /// Gives every computer player a new rating, which `draw` computes from their base rating. No player may be in
    /// memory.
    void RateComputersAnew(const std::function<std::int32_t(std::int32_t)>& draw);

private:
    struct Entry {
        Player Value;
        std::string StoredRecord;
        bool IsEdited = false;
        bool IsStandIn = false;  // for a damaged record, which is never written again
    };

    Entry* Load(const std::string& id);
    Entry& Require(const std::string& id);
    void Write(Entry& entry);

    Database& _db;
    const Maker _makeComputer;
    std::map<std::string, Entry> _loaded;
};

}  // namespace Server
