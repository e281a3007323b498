#include "ui/screens/results/LeagueStep.h"

#include <gtest/gtest.h>

#include "competition/league/League.h"
#include "support/GameRig.h"

namespace {

/// `results` has a W or an L for each match that is played; the last is the match that has just ended.
League Season(std::string_view results) {
    League league;
    for (std::int32_t day = 1; day <= league.maxDays; ++day) {
        auto fixture = std::make_shared<LeagueFixtures>();
        fixture->id = std::to_string(day);
        fixture->day = day;
        if (day <= std::ssize(results)) {
            fixture->status = FixtureState::Played;
            (results[day - 1] == 'W' ? fixture->Stats.BottomPlayer : fixture->Stats.TopPlayer).Points = 7;
        }
        league.Fixtures.push_back(std::move(fixture));
    }
    return league;
}

TEST(LeagueStep, TellsThePlaceAndTheWayToACup) {
    const struct {
        std::string_view Results, Words;
    } seasons[] = {
        {"W", "Up to 9th place!"},
        {"L", "10th place. 7 more victories for a cup."},
        {"WWWLW", "Up to 6th place!"},
        {"WWWWW", "Up to 5th place! 2 more victories for a cup."},
        {"WWWWWLLW", "Up to 4th place! One more victory for a cup!"},
        {"WWWWWWL", "4th place. One more victory for a cup!"},
        {"WWWWWWW", "Up to 3rd place! A cup is yours!"},
        {"WWWWWWWL", "3rd place. Win, and silver can be yours!"},
        {"WWWWWWWW", "Up to 2nd place! Win, and the title can be yours!"},
        {"LLL", "10th place. The next victory takes you to 9th place."},  // six matches are left
        {"WWWWLLLW", "Up to 5th place!"},
    };
    GameRig rig;
    for (const auto& season : seasons) {
        League league = Season(season.Results);
        League::Fixture& listed = league.Fixtures[season.Results.size() - 1];
        const LeagueFixtures match = *listed;
        EXPECT_EQ(LeagueStep::WordsOn(league, match), season.Words) << season.Results;

        // The league was fetched during the match.
        listed = std::make_shared<LeagueFixtures>(LeagueFixtures{.id = match.id, .day = match.day});
        EXPECT_EQ(LeagueStep::WordsOn(league, match), season.Words) << season.Results;
    }
}

TEST(LeagueStep, TellsTheStakeBeforeTheLastMatchOnly) {
    const struct {
        std::string_view Results, Words;
    } seasons[] = {
        {"WWWWWWWW", "Win, and the title can be yours!"},
        {"WWWWWWWL", "Win, and silver can be yours!"},
        {"WWWWWWLL", "Win the last match for a cup!"},
        {"WWWWWLLL", ""},
        {"WWWWWWL", ""},
    };
    GameRig rig;
    for (const auto& [results, words] : seasons) {
        const League league = Season(results);
        EXPECT_EQ(LeagueStep::StakeOf(league, *league.Fixtures[results.size()]), words) << results;
    }
}

/// The player is "0"; `wins` has the victories of the others.
League Table(std::int32_t ownWins, std::int32_t day, std::vector<std::int32_t> wins) {
    League league;
    league.Type = LeagueType::Super;
    const auto add = [&](std::string id, std::int32_t victories) {
        auto profile = std::make_shared<PlayerData>();
        profile->Name = "Rival " + id;
        league.LeaguePlayers.push_back(std::make_shared<LeaguePlayer>(
            LeaguePlayer{.ID = id, .PlayerData = profile, .leagueWins = victories, .leagueGames = day}));
    };
    add("0", ownWins);
    for (std::size_t place = 0; place < wins.size(); ++place) add(std::to_string(place + 1), wins[place]);
    league.BuildLeaderboard("0");
    return league;
}

TEST(LeagueStep, NamesWhoIsNextInARealTable) {
    GameRig rig;
    const struct {
        std::int32_t Wins;
        std::vector<std::int32_t> Others;
        bool IsVictory;
        std::int32_t PlaceBefore;
        std::string_view Words;
    } tables[] = {
        {3, {2, 1, 0}, true, 1, "You lead the table!"},
        {3, {4, 1, 0}, true, 3, "2nd place! One victory behind Rival 1."},
        {3, {4, 1, 0}, true, 2, "2nd place. One victory behind Rival 1."},
        {3, {4, 4, 0}, true, 2, "3rd place. The others won too."},
        {1, {4, 3, 3, 2, 2}, true, 7, "6th place! One victory behind Rival 5."},
        {1, {3, 3, 0}, false, 2, "3rd place. 2 victories behind Rival 2."},
        {3, {2, 1, 0}, false, 1, "Still 1st place!"},
        {3, {4, 1, 0}, false, 2, "Still 2nd place! One victory behind Rival 1."},
        {1, {4, 3, 2, 0}, false, 4, "4th place. One victory behind Rival 3."},
    };
    for (const auto& table : tables) {
        const League league = Table(table.Wins, 4, table.Others);
        league.FindLeaguePlayer("0")->EarlierPosition = table.PlaceBefore;
        LeagueFixtures match{.id = "m", .playerID_0 = "0", .day = 4};
        (table.IsVictory ? match.Stats.BottomPlayer : match.Stats.TopPlayer).Points = 7;
        EXPECT_EQ(LeagueStep::WordsOn(league, match), table.Words);

        match.day = 5;
        EXPECT_EQ(LeagueStep::WordsOn(league, match), "") << "the others have not played yet";
    }
}

TEST(LeagueStep, AnnouncesThatOthersHaveJoinedTheLeague) {
    GameRig rig;
    League league = Table(2, 2, {1, 1, 0});
    league.Fixtures.push_back(
        std::make_shared<LeagueFixtures>(LeagueFixtures{.playerID_0 = "0", .playerID_1 = "3", .day = 3}));
    LeagueFixtures match{.playerID_0 = "0", .day = 2};
    match.Stats.BottomPlayer.Points = 7;
    EXPECT_EQ(LeagueStep::WordsOn(league, match), "You lead the table!");
    league.FindLeaguePlayer("3")->HasJustJoined = true;
    EXPECT_EQ(LeagueStep::WordsOn(league, match), "You lead the table! New opponents of your strength await you!");
}

TEST(LeagueStep, SaysBeforeTheLastMatchWhatAVictoryCanBring) {
    GameRig rig;
    const struct {
        std::int32_t Wins;
        std::vector<std::int32_t> Others;
        std::string_view Words;
        std::int32_t OthersPoints = 7;  // in each victory; the player has 7
        std::int32_t PlaceBeforeVictory = 0;
    } tables[] = {
        {5, {6, 6, 6, 3}, "4th place. Win, and the title can be yours!"},
        {6, {7, 5, 4, 3}, "2nd place. Win, and the title can be yours!"},
        {8, {6, 5, 4, 3}, "1st place. The title is yours!"},
        {7, {7, 5, 4, 3}, "1st place. Win to make sure of the title!"},
        {5, {8, 7, 5, 3}, "3rd place. Win to make sure of a cup!"},
        {5, {8, 7, 5, 3}, "3rd place. Win the last match for a cup!", 9},
        {5, {8, 3, 2, 1}, "2nd place. Silver is yours, win or lose!"},
        {5, {8, 6, 3, 1}, "3rd place. Win, and silver can be yours!", 6},
        {3, {8, 7, 6, 5, 4}, "6th place. Beat Rival 5, and you overtake them!", 8},
        {4, {8, 7, 7, 1}, "4th place. 3 victories behind Rival 3."},
        {5, {6, 6, 6, 3}, "4th place. The others won too. Win, and the title can be yours!", 7, 3},
    };
    for (const auto& table : tables) {
        League league = Table(table.Wins, League().maxDays - 1, table.Others);
        for (const League::Player& row : league.LeaguePlayers) {
            const LeagueFixtures won{.playerID_0 = row->ID,
                                     .status = FixtureState::Played,
                                     .score_0 = row->ID == "0" ? 7 : table.OthersPoints};
            for (std::int32_t win = 0; win < row->leagueWins; ++win)
                league.Fixtures.push_back(std::make_shared<LeagueFixtures>(won));
        }
        league.Fixtures.push_back(std::make_shared<LeagueFixtures>(
            LeagueFixtures{.id = "last", .playerID_0 = "0", .playerID_1 = "5", .day = league.maxDays}));

        league.FindLeaguePlayer("0")->EarlierPosition = table.PlaceBeforeVictory;
        LeagueFixtures match{.id = "match", .playerID_0 = "0", .day = league.maxDays - 1};
        (table.PlaceBeforeVictory > 0 ? match.Stats.BottomPlayer : match.Stats.TopPlayer).Points = 7;
        EXPECT_EQ(LeagueStep::WordsOn(league, match), table.Words);
    }
}

}  // namespace
