/*
 * Keeps the counters of a player's career, adds them up and offers percentages of them. After
 * reading, OnDeserialized has to run before the sums are used, because they are plain 32-bit
 * additions. Rated matches are the quick, league and tournament ones; the overall counts add
 * training and friendly matches. The percentages of points do not use the career totals but the
 * matches in `LastMatches`.
 */
#pragma once

#include <optional>
#include <set>
#include <string>
#include <vector>

#include "data/competition/LeagueFixtures.h"
#include "data/competition/TournamentsStats.h"
#include "data/profile/ChallengesData.h"
#include "engine/formats/Json.h"

namespace Data {

/// What the server has counted of a player's matches. League counts include those that the player's agent played.
struct PlayerStatistics {
    // In milliseconds, on the same clock as the server time given to PlayedDays, which subtracts
    // one from the other.
    std::int64_t FirstLoginTimestamp = 0;

    // A played and a won counter for each kind of match. A new kind needs both, a key for each in
    // Fields, and a place in the sums below.
    std::int32_t QuickMatchesPlayed = 0;
    std::int32_t QuickMatchesWon = 0;
    std::int32_t FriendlyMatchesPlayed = 0;
    std::int32_t FriendlyMatchesWon = 0;
    std::int32_t LeagueMatchesPlayed = 0;
    std::int32_t LeagueMatchesWon = 0;
    std::int32_t TournamentMatchesPlayed = 0;
    std::int32_t TournamentMatchesWon = 0;
    std::int32_t TrainingMatchesPlayed = 0;
    std::int32_t TrainingMatchesWon = 0;

    // These counters go into none of the match sums below. The two agent pairs feed HumanWinrate
    // and AgentWinrate, each pair being one numerator and its denominator.
    std::int32_t MatchesPlayedHuman = 0;
    std::int32_t MatchesWonAgentVsHuman = 0;  // by the player's own hand, against an agent
    std::int32_t MatchesPlayedAgentVsHuman = 0;
    std::int32_t MatchesWonAgentVsAgent = 0;
    std::int32_t MatchesPlayedAgentVsAgent = 0;
    std::int32_t LearningCount = 0;
    std::int32_t TotalSkillParams = 0;

    // Points are counted apart for league and training, and the totals below add the two: 30 net
    // points in the league and 12 in training make 42.
    std::int32_t TotalNetPointsLeague = 0;
    std::int32_t TotalNetPointsTraining = 0;
    std::int32_t AcePointsLeague = 0;  // the keys of this pair are crossed in every stored profile, and stay so
    std::int32_t AcePointsTraining = 0;
    std::int32_t TotalPointsLeague = 0;
    std::int32_t TotalPointsTraining = 0;
    std::int32_t TotalLostPointsLeague = 0;
    std::int32_t TotalLostPointsTraining = 0;
    std::int32_t TotalUnforcedErrorsLeague = 0;
    std::int32_t TotalUnforcedErrorsTraining = 0;
    std::int32_t TotalWinnersLeague = 0;
    std::int32_t TotalWinnersTraining = 0;

    // PlayerData::UpdateLeagueTrophies turns these totals into trophies; a total of 0 gives no
    // trophy.
    std::int32_t TotalGoldCups = 0;
    std::int32_t GoldCupLevel = 0;  // the league level shown on the cup; 0 when not set
    std::int32_t TotalSilverCups = 0;
    std::int32_t SilverCupLevel = 0;
    std::int32_t TotalBronzeCups = 0;
    std::int32_t BronzeCupLevel = 0;

    // A set, so a tournament that is named twice is held once.
    std::set<std::string> CompletedScheduledTournaments;
    // In each match the player is `BottomPlayer` and the opponent `TopPlayer`; the percentages of
    // points rely on it.
    std::vector<LeagueFixtures> LastMatches;  // the newest first
    ChallengesData Challenges;
    // Starts as an empty object, which stands for no tournaments.
    engine::Json RawTournaments = engine::Json::Object{};
    // It has no key in Fields, so a change made here is not written back.
    // PlayerData::UpdateTournamentTrophies reads it and finds nothing until it has been made.
    TournamentsStats Tournaments;  // made from `RawTournaments` by post-processing

    /// Whole days since the first login.
    std::int32_t PlayedDays(std::int64_t serverTime) const;

    // This is the whole for WinRate and RatedMatchesWon is the part, so both must add up the same
    // kinds of match. With clamped counters the sum is at most 12,000,000.
    std::int32_t RatedMatchesPlayed() const {
        return QuickMatchesPlayed + LeagueMatchesPlayed + TournamentMatchesPlayed;
    }
    std::int32_t RatedMatchesWon() const { return QuickMatchesWon + LeagueMatchesWon + TournamentMatchesWon; }
    // Wider than the base of WinRate: with 10 rated, 5 training and 3 friendly matches this gives
    // 18, while WinRate divides by 10.
    std::int32_t MatchesPlayed() const { return RatedMatchesPlayed() + TrainingMatchesPlayed + FriendlyMatchesPlayed; }
    std::int32_t MatchesWon() const { return RatedMatchesWon() + TrainingMatchesWon + FriendlyMatchesWon; }

    std::int32_t TotalNetPoints() const { return TotalNetPointsLeague + TotalNetPointsTraining; }
    std::int32_t TotalAcePoints() const { return AcePointsLeague + AcePointsTraining; }
    // Covers league and training; quick, friendly and tournament matches have no point counters of
    // their own here, so this is not to be divided by MatchesPlayed.
    std::int32_t TotalPoints() const { return TotalPointsLeague + TotalPointsTraining; }
    std::int32_t TotalLostPoints() const { return TotalLostPointsLeague + TotalLostPointsTraining; }
    std::int32_t TotalUnforcedErrors() const { return TotalUnforcedErrorsLeague + TotalUnforcedErrorsTraining; }
    std::int32_t TotalWinners() const { return TotalWinnersLeague + TotalWinnersTraining; }

    /// The matches won, in percent; none before the first such match.
    std::optional<std::int32_t> WinRate() const;
    // Both are none until a match of that kind has been played, which differs from a rate of 0,
    // where matches were played but not won.
    std::optional<std::int32_t> AgentWinrate() const;
    std::optional<std::int32_t> HumanWinrate() const;

    /// In percent of the points won in `LastMatches`; the errors in percent of the points lost. None without last
    /// matches.
    std::optional<std::int32_t> NetPointsPercent() const;
    std::optional<std::int32_t> AcesPercent() const;
    // Divided by the opponent's points, unlike the two above, so the three percentages do not
    // share a base and cannot be added up.
    std::optional<std::int32_t> UnforcedErrorsPercent() const;

    /// Other players' profiles come this way too: it keeps sums and percentages of the counters from overflowing.
    void OnDeserialized();

    // The keys are the stored form of the profile, and renaming one would cut off the values saved
    // under it. A member without a key is neither read nor written, and a new 32-bit counter has
    // to be listed to be clamped with the others.
    template <class V> static void Fields(V& v) {
        v("FL", &PlayerStatistics::FirstLoginTimestamp);
        v("MC_Q", &PlayerStatistics::QuickMatchesPlayed);
        v("MW_Q", &PlayerStatistics::QuickMatchesWon);
        v("MC_F", &PlayerStatistics::FriendlyMatchesPlayed);
        v("MW_F", &PlayerStatistics::FriendlyMatchesWon);
        v("MC_L", &PlayerStatistics::LeagueMatchesPlayed);
        v("MW_L", &PlayerStatistics::LeagueMatchesWon);
        v("MC_TM", &PlayerStatistics::TournamentMatchesPlayed);
        v("MW_TM", &PlayerStatistics::TournamentMatchesWon);
        v("MC_T", &PlayerStatistics::TrainingMatchesPlayed);
        v("MW_T", &PlayerStatistics::TrainingMatchesWon);
        v("CST", &PlayerStatistics::CompletedScheduledTournaments);
        v("Hm", &PlayerStatistics::MatchesPlayedHuman);
        v("AgHmW", &PlayerStatistics::MatchesWonAgentVsHuman);
        v("AgHm", &PlayerStatistics::MatchesPlayedAgentVsHuman);
        v("AgAgW", &PlayerStatistics::MatchesWonAgentVsAgent);
        v("AgAg", &PlayerStatistics::MatchesPlayedAgentVsAgent);
        v("Lr", &PlayerStatistics::LearningCount);
        v("Sk", &PlayerStatistics::TotalSkillParams);
        v("NP_L", &PlayerStatistics::TotalNetPointsLeague);
        v("NP_T", &PlayerStatistics::TotalNetPointsTraining);
        // TotalAcePoints is the same either way, but straightening the keys would swap the two
        // counts of each profile already stored.
        v("AP_T", &PlayerStatistics::AcePointsLeague);
        v("AP_L", &PlayerStatistics::AcePointsTraining);
        v("P_L", &PlayerStatistics::TotalPointsLeague);
        v("P_T", &PlayerStatistics::TotalPointsTraining);
        v("LP_L", &PlayerStatistics::TotalLostPointsLeague);
        v("LP_T", &PlayerStatistics::TotalLostPointsTraining);
        v("UE_L", &PlayerStatistics::TotalUnforcedErrorsLeague);
        v("UE_T", &PlayerStatistics::TotalUnforcedErrorsTraining);
        v("W_L", &PlayerStatistics::TotalWinnersLeague);
        v("W_T", &PlayerStatistics::TotalWinnersTraining);
        v("GC_L", &PlayerStatistics::TotalGoldCups);
        v("GCL_L", &PlayerStatistics::GoldCupLevel);
        v("SC_L", &PlayerStatistics::TotalSilverCups);
        v("SCL_L", &PlayerStatistics::SilverCupLevel);
        v("BC_L", &PlayerStatistics::TotalBronzeCups);
        v("BCL_L", &PlayerStatistics::BronzeCupLevel);
        v("LastFixtures", &PlayerStatistics::LastMatches);
        v("Chlg", &PlayerStatistics::Challenges);
        // The raw form is what gets stored; `Tournaments` can be made from it again.
        v("TC", &PlayerStatistics::RawTournaments);
    }
};

}  // namespace Data
