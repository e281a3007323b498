#pragma once

#include "data/competition/JsonLeague.h"
#include "data/competition/MatchHighlightInfo.h"
#include "engine/formats/Json.h"
#include "server/store/Store.h"

namespace Server {

/// Turns stored records into what a client may see: with addresses for their files, and without private data. Another
/// person's profile must leave the server only through Profile.
class Views {
public:
    enum class Detail { Brief, WithLastMatches };

    /// `origin` is the server's address as the client has used it: "http://host:port".
    Views(Store& store, std::string_view origin);

    /// The beginning of every file's address.
    const std::string& FileAddress() const { return _fileAddress; }
    /// The address of a file; empty if `file` is empty.
    std::string AddressOf(const std::string& file) const;
    /// The address of the knowledge that the player's agent has.
    std::string AddressOfKnowledge(const Player& player, std::int32_t form = 0) const;

    /// All of the player's own data, with inbox and prices.
    engine::Json OwnUserData(const Player& player) const;
    /// What `viewer` may know about another player and their agent.
    engine::Json UserData(const Player& player, Detail detail, const Account& viewer) const;
    engine::Json Profile(const PlayerData& profile, Detail detail) const;

    Data::PlayerStatistics Statistics(const PlayerData& profile) const;
    std::vector<Data::MatchHighlightInfo> Highlights(const std::vector<AgentMatch>& matches) const;

    /// The league, with an entry for every player in its fixtures.
    engine::Json League(const Server::League& league) const;
    engine::Json Tournament(const PlayerData& profile) const;
    engine::Json Row(const Player& player, std::int32_t form = 0) const;

private:
    engine::Json AgentOf(const Player& player, bool withLogs, std::int32_t form = 0) const;
    std::vector<LeagueFixtures> WithAddresses(std::vector<LeagueFixtures> fixtures) const;
    PlayerData WithAddresses(PlayerData profile) const;

    Store& _store;
    std::string _fileAddress;
};

}  // namespace Server
