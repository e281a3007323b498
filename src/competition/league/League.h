#pragma once

#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "ai/knowledge/KnowledgeData.h"
#include "data/competition/JsonLeague.h"

enum class LeaguePeriod { PRESEASON, LEAGUE, POSTSEASON };
ENUM_NAMES(LeaguePeriod, PRESEASON, LEAGUE, POSTSEASON)

/// At which point a season is at a certain time.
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
    std::shared_ptr<::PlayerData> PlayerData;  // for the player's own row, the profile itself and not a copy
    std::int32_t Position = 0;                 // in the leaderboard, from 1
    std::int32_t Score = 0;                    // the points that the player scored in the matches that they won
    std::int32_t leagueWins = 0, leagueLoses = 0, leagueGames = 0;
    std::int32_t TotalMatchDurationSeconds = 0;
    std::optional<AI::KnowledgeData> PreloadedKnowledge;  // only the server's worker fills it

    /// Adds the result if the player has played this match. A draw counts as lost for both.
    void Count(const LeagueFixtures& match);

    /// A better player is less: more wins, or else a higher score, or else a shorter time on court.
    std::strong_ordering CompareTo(const LeaguePlayer& other) const;
};

/// One season as the game sees it: its days, the players and their fixtures. LeagueController has the current one.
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

    std::vector<Player> LeaguePlayers;  // ordered by the results that the server has sent
    std::vector<Player> Leaderboard;    // the same rows in the order in which they are shown
    std::vector<Fixture> Fixtures;

    // The state at a time, or now.
    LeagueState GetLeagueState() const;
    LeagueState GetLeagueState(std::int64_t timestamp) const;
    std::int32_t CurrentDay() const { return GetLeagueState().LeagueDay; }
    /// 0 after the season.
    std::int32_t NextDayInSec() const;
    std::int32_t NextDayInSec(std::int64_t timestamp) const;
    std::int64_t GetDayStartTimestamp(std::int32_t day) const { return GetDayEndTimestamp(day - 1); }
    std::int64_t GetDayEndTimestamp(std::int32_t day) const { return StartSeasonTimestamp + day * DayLengthMs; }

    // These return none if there is no such fixture or player.
    Fixture FindFixture(std::string_view id) const;
    Fixture FindFixture(std::int32_t day, std::string_view playerId) const;
    /// The first match that the player has yet to play.
    Fixture FindNextFixture(std::string_view playerId) const;
    /// Whether the season's time is up, and the player's agent plays the matches that the player has left open.
    bool IsAgentPlayingFor(std::string_view playerId) const;
    Player FindLeaguePlayer(std::string_view playerId) const;
    std::shared_ptr<PlayerData> FindPlayerData(std::string_view playerId) const;

    /// The next opponent of the player who is logged in.
    std::shared_ptr<PlayerData> GetNextOpponentData() const;
    std::string GetNextOpponentName() const;

    /// True only if player 0 has won a tiebreak that was played to its end.
    static bool IsPlayer0WonFixture(const LeagueFixtures& fixture);

    /// A super league is ordered by results. In a sprint league the others are ordered by rating, and the player starts
    /// at the bottom and climbs one place with every win; it throws if the player is not in the league.
    void BuildLeaderboard(std::string_view playerId);
    /// Fills the leaderboard in the order of `LeaguePlayers`.
    void BuildLeaderboardServer();
};

/// Makes a season from the server's, with the leaderboard for that player. It shares the profiles, and throws if an
/// opponent is missing in the list of players.
std::shared_ptr<League> toLeague(const JsonLeague& json, std::string_view playerId);
