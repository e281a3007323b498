#pragma once

#include "server/store/Database.h"

namespace Server {

/// A match of a person's agent, from the queue until it has been reported to them.
struct AgentMatch {
    // The file holds the numbers of these two.
    enum class Kinds {
        Away,    // played in advance, to have something to show when the player comes back
        League,  // a fixture that the player left open when the season ended
        Visit,   // another person played against the agent
    };
    enum class States { Queued, Played, Reported };

    std::string FixtureId;
    std::string PlayerId;
    std::string OpponentId;
    Kinds Kind = Kinds::Away;
    States State = States::Queued;
    std::int64_t Time = 0;  // when it was queued
    std::string WorkerId;   // who had it last
    std::int64_t LentUntil = 0;
    std::int32_t TimesLent = 0;
    std::int32_t AgentScore = 0;
    std::int32_t OpponentScore = 0;
    std::optional<std::int32_t> HighlightRating;
    std::string RecordingFile;
};

/// The matches of all agents. The rules are those of AgentPlay. Lists have the oldest first.
class AgentMatches {
public:
    explicit AgentMatches(Database& db) : _db(db) {}

    std::optional<AgentMatch> Find(std::string_view fixtureId) const;
    std::vector<AgentMatch> Of(std::string_view playerId) const;
    std::vector<AgentMatch> Queued() const;

    /// Adds or replaces. Of the results that a player has been told, the newest twenty stay.
    void Save(const AgentMatch& match);
    /// Counts the match as the last that has come. Nothing for one that is not there.
    void MakeNewest(std::string_view fixtureId);
    void Remove(std::string_view fixtureId);
    void RemoveAllOf(std::string_view playerId);

private:
    std::vector<AgentMatch> FindAll(const std::vector<std::string>& fixtureIds) const;

    Database& _db;
};

}  // namespace Server
