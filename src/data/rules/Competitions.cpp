/*
 * Holds the rules for entering tournaments, the bounded histories of results, and the progress of
 * achievements and challenges. Whether a tournament is open combines the schedule's start and end,
 * the player's own waiting time and the set of completed tournaments. Times are passed in by the
 * caller, so the same question can be asked for any moment. Tournament and league results are kept
 * oldest first, matches newest first, and each adding function trims its list from the old end.
 */
#include "data/rules/Competitions.h"

#include "core/text/LocalizationManager.h"
#include "data/catalogue/GameFeatureInfo.h"
#include "data/profile/Achievement.h"
#include "engine/base/Format.h"

using namespace Data;
using Achievements::Achievement;

namespace PlayerDataUtility {

namespace {

// The newest result stands at the back. With ten stored, the eleventh pushes out the one at the
// front.
template <class Result> void AppendToHistory(std::vector<Result>& history, const Result& result) {
    history.push_back(result);
    if (history.size() > MaxHistoryLength) history.erase(history.begin());
}

/// How long the player must still wait after their last entry.
std::int64_t TimeToNextEntry(const PlayerData& playerData, const TournamentScheduleRecord& record, std::int64_t time) {
    const auto& nextTimes = playerData.Currency.NextTournamentTimes;
    const auto next = nextTimes.find(record.Id);
    // A player with no noted time for this record need not wait, and a time already past counts as
    // 0.
    return next == nextTimes.end() ? 0 : std::max<std::int64_t>(next->second - time, 0);
}

std::int32_t StoredCupLevel(const PlayerStatistics& statistics, std::int32_t place) {
    switch (place) {
        case 1: return statistics.GoldCupLevel;
        case 2: return statistics.SilverCupLevel;
        case 3: return statistics.BronzeCupLevel;
        default: return 0;
    }
}

}  // namespace

bool IsJoinTournamentUnlocked(const PlayerData& playerData) {
    return GameFeatures::JoinTournament().Requirements.Check(playerData);
}

bool IsJoinedTournament(const PlayerData& playerData) {
    return !playerData.Tournaments.CurrentTournament.empty();
}

// The pointer comes from the schedule, so callers must expect null even for a player who has
// joined.
const TournamentScheduleRecord* GetActiveTournament(const PlayerData& playerData) {
    if (!IsJoinedTournament(playerData)) return nullptr;
    return GameConfig::FindScheduledTournament(playerData.Tournaments.CurrentTournament);
}

// The entry runs for the tournament's own duration from the moment of joining, regardless of the
// record's EndTime. The record must have its Tournament set.
void JoinTournament(PlayerData& playerData, const TournamentScheduleRecord& record, std::int64_t operationTime) {
    playerData.Tournaments.CurrentTournament = record.Id;
    playerData.Tournaments.EndTime = operationTime + record.Tournament->Duration;
}

bool IsTournamentExpired(const PlayerData& playerData, std::int64_t now) {
    const std::int64_t end = playerData.Tournaments.EndTime;
    // An EndTime of 0 means that no end is noted, so such an entry does not expire. The end itself
    // still belongs to the entry: with an end of 5000 it expires at 5001.
    return end > 0 && end < now && IsJoinedTournament(playerData);
}

std::int64_t GetTournamentDuration(const PlayerData& playerData, std::int64_t now) {
    return IsJoinedTournament(playerData) ? std::max<std::int64_t>(playerData.Tournaments.EndTime - now, 0) : 0;
}

// Takes the first unplayed fixture in list order. The pointer leads into the player's own list, so
// the caller can change the fixture, but it must not be kept once the list changes.
LeagueFixtures* GetNextTournamentFixture(PlayerData& playerData) {
    for (LeagueFixtures& fixture : playerData.Tournaments.Fixtures) {
        if (fixture.status != FixtureState::Played) return &fixture;
    }
    return nullptr;
}

bool IsTournamentStarted(const PlayerData& playerData, const TournamentScheduleRecord& record, std::int64_t time) {
    return TimeToNextEntry(playerData, record, time) == 0;
}

std::int64_t GetTimeToTournamentStart(const PlayerData& playerData, const TournamentScheduleRecord& record,
                                      std::int64_t time) {
    // Before the common start the player's own wait is left out: with a start at 5000, time 4000
    // gives 1000. Later only the wait counts: if the next entry is allowed at 9000, time 7000
    // gives 2000.
    return time < record.StartTime ? record.StartTime - time : TimeToNextEntry(playerData, record, time);
}

std::int64_t GetTimeToTournamentEnd(const PlayerData&, const TournamentScheduleRecord& record, std::int64_t time) {
    if (record.EndTime == TournamentScheduleRecord::Never) return TournamentScheduleRecord::Never;
    return std::max<std::int64_t>(record.EndTime - time, 0);
}

// An unlimited tournament can be entered again, so it does not count as completed even if its id
// is in the set.
bool IsTournamentCompleted(const PlayerData& playerData, const TournamentScheduleRecord& record) {
    return !record.Tournament->IsUnlimited && playerData.Statistics.CompletedScheduledTournaments.contains(record.Id);
}

bool IsTournamentOpen(const PlayerData& playerData, const TournamentScheduleRecord& record, std::int64_t time) {
    // The end is compared with 0 rather than tested for being positive, since a tournament without
    // an end yields -1 and must stay open.
    return !IsTournamentCompleted(playerData, record) && GetTimeToTournamentStart(playerData, record, time) <= 0 &&
           GetTimeToTournamentEnd(playerData, record, time) != 0;
}

void RegisterLastTournament(PlayerData& playerData, const TournamentResult& result) {
    AppendToHistory(playerData.LastTournaments, result);
}

void RegisterLastLeague(PlayerData& playerData, const LeagueResult& league) {
    // The first day identifies the season; place and level of a known one stay as first recorded.
    const auto known = std::ranges::find(playerData.LastLeagues, league.FirstDayUS, &LeagueResult::FirstDayUS);
    if (known != playerData.LastLeagues.end()) {
        known->Reward = league.Reward;
    } else {
        AppendToHistory(playerData.LastLeagues, league);
    }
}

// Feeds two lists: the short one that is shown, and the longer history in the statistics. The
// fixture is taken by value so that it can be copied into the first and moved into the second.
void RegisterLastMatch(PlayerData& playerData, LeagueFixtures fixture) {
    // The id is what recognises a match in the history, so one without it cannot be recorded.
    if (fixture.id.empty()) return;

    std::vector<LeagueFixtures>& shown = playerData.LastMatches;
    shown.insert(shown.begin(), fixture);
    // The minimum keeps resize from padding a shorter list with empty fixtures.
    shown.resize(std::min(shown.size(), MaxShownLastMatches));

    std::vector<LeagueFixtures>& history = playerData.Statistics.LastMatches;
    if (const auto known = std::ranges::find(history, fixture.id, &LeagueFixtures::id); known != history.end()) {
        // A match already in the history keeps its position and result; only what is needed to
        // find its recording is renewed.
        known->GameVersion = fixture.GameVersion;
        known->GameFileID = fixture.GameFileID;
        known->replayUrl = fixture.replayUrl;
        return;
    }
    history.insert(history.begin(), std::move(fixture));
    if (history.size() > MaxHistoryLength) history.erase(history.begin() + MaxHistoryLength);
}

// A stored cup level wins over the history, but a player without any past league gets 0 before it
// is looked at.
std::int32_t GetLeagueCupLevel(const PlayerData& playerData, std::int32_t place) {
    if (playerData.LastLeagues.empty()) return 0;
    if (const std::int32_t stored = StoredCupLevel(playerData.Statistics, place); stored > 0) return stored;

    std::int32_t highest = 0;
    std::int32_t lowest = playerData.LeagueLevel;
    for (const LeagueResult& league : playerData.LastLeagues) {
        if (league.Place != place) continue;
        highest = std::max(highest, league.Level);
        lowest = std::min(lowest, league.Level);
    }
    // Seasons with this place at levels 3 and 5 give 5. If no season ended in this place, lowest
    // is still the player's current league level, and that is returned.
    return highest > 0 ? highest : lowest;
}

std::string GetLocalizedLeagueLevelName(std::int32_t level) {
    return LocalizationManager::Text(engine::Format("league.level.{0}", level));
}

std::string GetLocalizedLeagueLevelName(const PlayerData& playerData) {
    return GetLocalizedLeagueLevelName(playerData.LeagueLevel);
}

std::string GetLocalizedPlace(std::int32_t place) {
    return engine::Format("{0}{1} {2}", place, LocalizationManager::GetOrdinalSuffix(place),
                          LocalizationManager::Text("leagueended.place"));
}

bool HasAchievementState(const PlayerData& playerData, const Achievement& achievement) {
    return playerData.Achievements.ContainsKey(achievement.Id);
}

// Returns a reference into the player's data, so writing to it changes the profile.
// HasAchievementState is the way to ask without adding a state.
AchievementState& GetAchievementState(PlayerData& playerData, const Achievement& achievement) {
    return playerData.Achievements.GetAchievementState(achievement.Id);
}

std::int32_t GetAchievementProgress(PlayerData& playerData, const Achievement& achievement) {
    return GetAchievementState(playerData, achievement).Progress;
}

bool IsAchievementNews(PlayerData& playerData, const Achievement& achievement, std::int32_t progress) {
    const std::int32_t known = GetAchievementProgress(playerData, achievement);
    // With a target of 5 and a known progress of 3, 0 is news, 2 is not and 4 is. Once 5 is
    // reached, 0 is no longer news, so a finished achievement cannot be reset.
    const bool isStreakLost = progress == 0 && known < achievement.TargetProgress;
    return isStreakLost || progress > known;
}

bool IsAchievementRewardClaimed(PlayerData& playerData, const Achievement& achievement) {
    return GetAchievementState(playerData, achievement).IsRewardClaimed;
}

bool IsAchievementReady(PlayerData& playerData, const Achievement& achievement) {
    const AchievementState& state = GetAchievementState(playerData, achievement);
    return !state.IsRewardClaimed && state.Progress >= achievement.TargetProgress;
}

bool IsChallengeCompleted(const PlayerData& playerData, const TrainingChallengeInfo& challenge) {
    return playerData.Statistics.Challenges[challenge.Type] != ChallengesData::NotCompleted;
}

// The time doubles as the completion flag, so it must differ from NotCompleted, or the challenge
// would still read as open.
void MarkChallengeCompleted(PlayerData& playerData, const TrainingChallengeInfo& challenge, std::int64_t time) {
    playerData.Statistics.Challenges.Set(challenge.Type, time);
}

}  // namespace PlayerDataUtility
