#include "server/functions/CountedProgress.h"

#include "core/types/MatchTypes.h"

namespace Server {

namespace {

std::int32_t CountMatches(const Data::PlayerStatistics& counted, const engine::Json& settings) {
    const struct {
        MatchTypes Type;
        std::int32_t Played, Won;
    } kinds[] = {{MatchTypes::League, counted.LeagueMatchesPlayed, counted.LeagueMatchesWon},
                 {MatchTypes::Quick, counted.QuickMatchesPlayed, counted.QuickMatchesWon},
                 {MatchTypes::Tournament, counted.TournamentMatchesPlayed, counted.TournamentMatchesWon},
                 {MatchTypes::Friendly, counted.FriendlyMatchesPlayed, counted.FriendlyMatchesWon},
                 {MatchTypes::Training, counted.TrainingMatchesPlayed, counted.TrainingMatchesWon}};
    const auto types = settings["_matchTypes"].As<std::set<MatchTypes>>();
    const bool mustWin = settings["_isWinMatch"].As<bool>();
    std::int32_t count = 0;
    for (const auto& kind : kinds) {
        if (types.empty() || types.contains(kind.Type)) count += mustWin ? kind.Won : kind.Played;
    }
    return count;
}

/// Cups are counted for good, but seasons without a cup are known only as long as the profile remembers them.
std::int32_t CountSeasons(const PlayerData& profile, const engine::Json& settings) {
    const Data::PlayerStatistics& counted = profile.Statistics;
    const std::int32_t cups = counted.TotalGoldCups + counted.TotalSilverCups + counted.TotalBronzeCups;
    const bool countsPlaces = settings["_useTargetPosition"].As<bool>();
    const auto places = settings["_targetPositions"].As<std::vector<std::int32_t>>();
    const auto remembered = std::ranges::count_if(profile.LastLeagues, [&](const Data::LeagueResult& season) {
        return !countsPlaces || std::ranges::count(places, season.Place) > 0;
    });
    return std::max(cups, static_cast<std::int32_t>(remembered));
}

std::int32_t CountTournaments(const Data::PlayerStatistics& counted) {
    std::int32_t count = 0;
    for (const auto& [tournament, cups] : counted.RawTournaments.Members()) {
        count += cups.As<Data::TournamentCups>().GoldCups;
    }
    return count;
}

}  // namespace

std::optional<std::int32_t> CountedProgress(const PlayerData& profile, const Achievements::Achievement& achievement) {
    const engine::Json& settings = achievement.Settings;
    if (achievement.Kind == "CompleteMatchTypeAchievement") return CountMatches(profile.Statistics, settings);
    if (achievement.Kind == "ReachPlayerParametrsAchievement" && settings["_targetParametrCategory"] == "Level") {
        return profile.PlayerCharacterParams.Level;
    }
    if (achievement.Kind != "CompleteCompetitionAchievement") return std::nullopt;
    if (settings["_useTargetLevel"].As<bool>()) {
        return profile.LeagueLevel >= settings["_targetLevel"].As<std::int32_t>() ? achievement.TargetProgress : 0;
    }
    return settings["_targetCompetitionType"] == "League" ? CountSeasons(profile, settings)
                                                          : CountTournaments(profile.Statistics);
}

}  // namespace Server
