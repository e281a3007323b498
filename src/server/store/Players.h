#pragma once

#include <span>

#include "data/competition/LeaderboardRecord.h"
#include "server/store/Database.h"
#include "server/store/Player.h"

namespace Server {

/// The players of the file. Each is read once and lent out until Forget; Flush writes back what was edited.
/// The searches see what has been flushed.
class Players {
public:
    enum class Among { Everybody, Computers };

    explicit Players(Database& db) : _db(db) {}

    const Player* Find(const std::string& id);
    /// These two throw for an id that nobody has.
    const Player& Get(const std::string& id);
    Player& Edit(const std::string& id);
    /// Adds the player, or replaces the one of that id.
    Player& Put(Player player);

    /// Brings the levels up to date and writes the players that differ from the file.
    void Flush();
    void Forget() { _loaded.clear(); }

    /// Whatever its case.
    std::optional<std::string> IdOfName(std::string_view name) const;
    std::optional<std::string> IdOfSocialId(std::string_view socialId) const;
    std::vector<std::string> IdsWithNamePart(std::string_view part, int limit) const;
    /// Of those who may be opponents, the nearest first.
    std::vector<std::string> IdsNear(std::int32_t rating, int count, Among among) const;
    /// The nearest computer player without a clan who reaches `minRating`.
    std::optional<std::string> IdOfRecruit(std::int32_t rating, std::int32_t minRating) const;
    /// An empty region, or a league level below 1, asks for all.
    std::vector<Data::LeaderboardRecord> Best(std::string_view region, std::int32_t leagueLevel, int limit) const;

    /// Gives every computer player the rating that `draw` makes of its base rating. Nobody may be loaded.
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
};

}  // namespace Server
