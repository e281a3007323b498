#pragma once

#include "server/store/Database.h"

namespace Server {

/// A match that a person's agent plays, from the time when it is queued until the person has been told the result.
struct AgentMatch {
    // These two are stored as numbers, so their order must not change.
    enum class Kinds {
        Away,    // played in advance, so that there is a result when the player comes back
        League,  // a fixture that the player had not played when the season ended
        Visit,   // a match in which another person played against the agent
    };
    enum class States { Queued, Played, Reported };

    std::string FixtureId;
    std::string PlayerId;
    std::string OpponentId;
    Kinds Kind = Kinds::Away;
    States State = States::Queued;
    std::int64_t Time = 0;  // when it was queued
    std::string WorkerId;   // the worker that took it last
    std::int64_t LentUntil = 0;
    std::int32_t TimesLent = 0;
    std::int32_t AgentScore = 0;
    std::int32_t OpponentScore = 0;
    std::optional<std::int32_t> HighlightRating;
    std::string RecordingFile;
};

/// The matches of all agents. AgentPlay has their rules. Lists begin with the oldest match.
class AgentMatches {
public:
    explicit AgentMatches(Database& db) : _db(db) {}

    std::optional<AgentMatch> Find(std::string_view fixtureId) const;
    std::vector<AgentMatch> Of(std::string_view playerId) const;
    /// Whether a match of somebody else's agent was, or will be, against this player.
    bool HaveOpponent(std::string_view playerId) const;
    /// The queued matches that no worker has at `now`, in the order in which they are to be played: first those of
    /// leagues that were queued after `leaguesSince`; then, of all players, one match each before anybody's second.
    /// Those away that were lent `mostLoans` times are left out.
    std::vector<AgentMatch> Waiting(std::int64_t now, std::int64_t leaguesSince, std::int32_t mostLoans,
                                    std::size_t limit) const;
    /// When the last loan to a worker ends, or has ended.
    std::int64_t EndOfLastLoan() const;

    /// Adds the match, or replaces the one with this fixture. Of the results that a player has been told, only the
    /// newest twenty are kept.
    void Save(const AgentMatch& match);
    /// Makes the match the newest one. Does nothing if it is not there.
    void MakeNewest(std::string_view fixtureId);
    void Remove(std::string_view fixtureId);
    void RemoveAllOf(std::string_view playerId);

private:
    std::vector<AgentMatch> FindAll(const std::vector<std::string>& fixtureIds) const;

    Database& _db;
};

}  // namespace Server
