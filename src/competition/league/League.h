#pragma once

#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "ai/knowledge/KnowledgeData.h"
#include "data/competition/JsonLeague.h"

enum class LeaguePeriod { PRESEASON, LEAGUE, POSTSEASON };
ENUM_NAMES(LeaguePeriod, PRESEASON, LEAGUE, POSTSEASON)

/// Where a season stands at one moment.
struct LeagueState {
    LeaguePeriod Period = LeaguePeriod::PRESEASON;
    std::int32_t LeagueDay = 0;   // from 1; 0 before and after the season
    std::int32_t RemainTime = 0;  // seconds until the period ends
    std::int64_t StartTimestamp = 0;
    std::string LeagueID;
    std::string SeasonId;
};

/// One row of a league's table.
struct LeaguePlayer {
    std::string ID;
    std::shared_ptr<::PlayerData> PlayerData;  // the local player's row shares the live profile
    std::int32_t Position = 0;                 // in the leaderboard, from 1
    std::int32_t Score = 0;                    // the player's own scores in the fixtures that they won
    std::int32_t leagueWins = 0, leagueLoses = 0, leagueGames = 0;
    std::int32_t TotalMatchDurationSeconds = 0;
    std::optional<AI::KnowledgeData> PreloadedKnowledge;  // only the server's worker fills it

    /// Less is higher in the table: by wins, then by score, then by the shorter time on court.
    std::strong_ordering CompareTo(const LeaguePlayer& other) const;
};

/// One season as the game sees it: a calendar, the players and their fixtures. LeagueController holds the current one.
/// Times are Unix milliseconds of the server.
struct League {
    using Player = std::shared_ptr<LeaguePlayer>;
    using Fixture = std::shared_ptr<LeagueFixtures>;

    std::string ID;
    std::string name;
    std::string SeasonId;
    LeagueType Type = LeagueType::Sprint;
    std::int32_t Level = 0;

    std::int32_t maxDays = 9;
    std::int64_t StartSeasonTimestamp = 0;
    std::int64_t EndSeasonTimestamp = 0;
    std::int64_t DayLengthMs = 0;

    std::vector<Player> LeaguePlayers;  // by the results that the server has sent
    std::vector<Player> Leaderboard;    // the same rows as they are shown
    std::vector<Fixture> Fixtures;

    // The calendar. Without a time they tell of now.
    LeagueState GetLeagueState() const;
    LeagueState GetLeagueState(std::int64_t timestamp) const;
    std::int32_t CurrentDay() const { return GetLeagueState().LeagueDay; }
    /// 0 after the season.
    std::int32_t NextDayInSec() const;
    std::int32_t NextDayInSec(std::int64_t timestamp) const;
    std::int64_t GetDayStartTimestamp(std::int32_t day) const { return GetDayEndTimestamp(day - 1); }
    std::int64_t GetDayEndTimestamp(std::int32_t day) const { return StartSeasonTimestamp + day * DayLengthMs; }

    // Each of these gives none when there is no such thing.
    Fixture FindFixture(std::string_view id) const;
    Fixture FindFixture(std::int32_t day, std::string_view playerId) const;
    /// The first that the player has still to play.
    Fixture FindNextFixture(std::string_view playerId) const;
    Player FindLeaguePlayer(std::string_view playerId) const;
    std::shared_ptr<PlayerData> FindPlayerData(std::string_view playerId) const;

    /// The local player's.
    std::shared_ptr<PlayerData> GetNextOpponentData() const;
    std::string GetNextOpponentName() const;

    /// Only a tiebreak that was played out counts.
    static bool IsPlayer0WonFixture(const LeagueFixtures& fixture);

    /// A super league is ranked by results. A sprint league is a ladder of ratings, on which that player starts at the
    /// bottom and climbs a place with every win; it throws if they are not in it.
    void BuildLeaderboard(std::string_view playerId);
    /// In the order of `LeaguePlayers`.
    void BuildLeaderboardServer();
};

/// With the leaderboard of that player. It takes over the profiles, and throws when an opponent has no row.
std::shared_ptr<League> toLeague(const JsonLeague& json, std::string_view playerId);
