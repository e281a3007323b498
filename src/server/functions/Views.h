#pragma once

#include "data/competition/JsonLeague.h"
#include "data/competition/MatchHighlightInfo.h"
#include "engine/formats/Json.h"
#include "server/store/Store.h"

namespace Server {

/// Stored records as a client is shown them: with addresses for their files, and without what is private.
/// Another person's profile leaves the server through Profile and no other way.
class Views {
public:
    enum class Detail { Brief, WithLastMatches };

    /// `origin` is where the question was sent: "http://host:port".
    Views(Store& store, std::string_view origin);

    /// What every file's address begins with.
    const std::string& FileAddress() const { return _fileAddress; }
    /// Empty for no file.
    std::string AddressOf(const std::string& file) const;
    /// Of what the player's agent knows.
    std::string AddressOfKnowledge(const Player& player) const;

    /// The player's own, whole, with inbox and prices.
    engine::Json OwnUserData(const Player& player) const;
    /// What the `viewer` may know of a player and their agent.
    engine::Json UserData(const Player& player, Detail detail, const Account& viewer) const;
    engine::Json Profile(const Player& player, Detail detail) const;

    Data::PlayerStatistics Statistics(const PlayerData& profile) const;
    std::vector<Data::MatchHighlightInfo> Highlights(const std::vector<AgentMatch>& matches) const;

    /// With a row for each player of the fixtures.
    engine::Json League(const Server::League& league) const;
    engine::Json Tournament(const PlayerData& profile) const;
    engine::Json Row(const Player& player) const;

private:
    engine::Json AgentOf(const Player& player, bool withLogs) const;
    std::vector<LeagueFixtures> WithAddresses(std::vector<LeagueFixtures> fixtures) const;
    PlayerData WithAddresses(PlayerData profile) const;

    Store& _store;
    std::string _fileAddress;
};

}  // namespace Server
