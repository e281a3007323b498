#pragma once

#include "data/catalogue/GameConfig.h"
#include "data/profile/PlayerData.h"

namespace Achievements {
struct Achievement;
}

/// The player's way through tournaments, leagues, achievements and challenges.
namespace PlayerDataUtility {

/// The length of PlayerData::LastMatches.
inline constexpr std::size_t MaxShownLastMatches = 3;
/// The length of every other history.
inline constexpr std::size_t MaxHistoryLength = 10;

bool IsJoinTournamentUnlocked(const PlayerData& playerData);
bool IsJoinedTournament(const PlayerData& playerData);
/// The tournament that the player has joined; none if there is none or the schedule does not know it.
const Data::TournamentScheduleRecord* GetActiveTournament(const PlayerData& playerData);
void JoinTournament(PlayerData& playerData, const Data::TournamentScheduleRecord& record, std::int64_t operationTime);
/// Whether the player's entry has run out.
bool IsTournamentExpired(const PlayerData& playerData, std::int64_t now);
/// The time left of the player's entry.
std::int64_t GetTournamentDuration(const PlayerData& playerData, std::int64_t now);
/// The next match of the player's tournament; none when all are played.
LeagueFixtures* GetNextTournamentFixture(PlayerData& playerData);

/// Whether the player's wait since their last entry is over.
bool IsTournamentStarted(const PlayerData& playerData, const Data::TournamentScheduleRecord& record, std::int64_t time);
std::int64_t GetTimeToTournamentStart(const PlayerData& playerData, const Data::TournamentScheduleRecord& record,
                                      std::int64_t time);
/// The milliseconds until the tournament ends; -1 for one that never ends.
std::int64_t GetTimeToTournamentEnd(const PlayerData& playerData, const Data::TournamentScheduleRecord& record,
                                    std::int64_t time);
bool IsTournamentCompleted(const PlayerData& playerData, const Data::TournamentScheduleRecord& record);
/// Whether the player could enter it now, if they have the coins.
bool IsTournamentOpen(const PlayerData& playerData, const Data::TournamentScheduleRecord& record, std::int64_t time);

void RegisterLastTournament(PlayerData& playerData, const Data::TournamentResult& result);
/// Adds a season's result to the history. If the season is there already, only its reward is taken over.
void RegisterLastLeague(PlayerData& playerData, const Data::LeagueResult& league);
/// Adds a match to the history. To be called once the match has its recording.
void RegisterLastMatch(PlayerData& playerData, LeagueFixtures fixture);

/// The league level that the player's cups for place 1, 2 or 3 show.
std::int32_t GetLeagueCupLevel(const PlayerData& playerData, std::int32_t place);
std::string GetLocalizedLeagueLevelName(std::int32_t level);
std::string GetLocalizedLeagueLevelName(const PlayerData& playerData);
/// "2nd place".
std::string GetLocalizedPlace(std::int32_t place);

bool HasAchievementState(const PlayerData& playerData, const Achievements::Achievement& achievement);
// These five add an empty state when there is none.
Data::AchievementState& GetAchievementState(PlayerData& playerData, const Achievements::Achievement& achievement);
std::int32_t GetAchievementProgress(PlayerData& playerData, const Achievements::Achievement& achievement);
/// Whether this progress takes the place of the known one. A lower number comes from a game that has not heard how far
/// the player went on another machine; only 0 may be a streak that is lost.
bool IsAchievementNews(PlayerData& playerData, const Achievements::Achievement& achievement, std::int32_t progress);
bool IsAchievementRewardClaimed(PlayerData& playerData, const Achievements::Achievement& achievement);
/// Whether its reward waits to be claimed.
bool IsAchievementReady(PlayerData& playerData, const Achievements::Achievement& achievement);

bool IsChallengeCompleted(const PlayerData& playerData, const Data::TrainingChallengeInfo& challenge);
void MarkChallengeCompleted(PlayerData& playerData, const Data::TrainingChallengeInfo& challenge, std::int64_t time);

}  // namespace PlayerDataUtility
