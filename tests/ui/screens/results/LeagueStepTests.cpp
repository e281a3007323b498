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
        {"WWWWWWWL", "3rd place. A cup is yours!"},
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

TEST(LeagueStep, NamesNoPlaceWhereItDependsOnTheOthers) {
    GameRig rig;
    League league = Season("WLW");
    league.Type = LeagueType::Super;
    EXPECT_EQ(LeagueStep::WordsOn(league, *league.Fixtures[2]), "Victories so far: 2");
}

}  // namespace
