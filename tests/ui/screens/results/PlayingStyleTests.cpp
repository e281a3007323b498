#include "ui/screens/results/PlayingStyle.h"

#include <gtest/gtest.h>

#include <set>

#include "data/profile/PlayerData.h"
#include "server/world/ComputerPlayers.h"

TEST(PlayingStyle, NamesWhatAPlayerHasTrainedMoreThanOthersDo) {
    const struct {
        std::string_view Key;
        Data::PlayerSkills Skills;
    } players[] = {
        {"", {}},  // who has just begun
        {"",
         {.Speed = 29,
          .Stamina = 19,
          .Precision = 19,
          .Power = 209,
          .ServePower = 57,
          .LobShotSkill = 7,
          .VolleySkill = 7}},
        {"match.style.runner",
         {.Speed = 71,
          .Stamina = 53,
          .Precision = 20,
          .Power = 167,
          .ServePower = 24,
          .LobShotSkill = 8,
          .VolleySkill = 7}},
        {"match.style.net",
         {.Speed = 19,
          .Stamina = 19,
          .Precision = 15,
          .Power = 167,
          .ServePower = 77,
          .LobShotSkill = 7,
          .VolleySkill = 43}},
        {"match.style.slicer",
         {.Speed = 23,
          .Stamina = 22,
          .Precision = 63,
          .Power = 177,
          .ServePower = 24,
          .LobShotSkill = 31,
          .VolleySkill = 7}},
        {"match.style.hitter",
         {.Speed = 15,
          .Stamina = 15,
          .Precision = 12,
          .Power = 246,
          .ServePower = 57,
          .LobShotSkill = 7,
          .VolleySkill = 3}},
        {"",  // everything at its highest
         {.Speed = 1364,
          .Stamina = 1222,
          .Precision = 670,
          .Power = 1364,
          .ServePower = 608,
          .ServePrecision = 932,
          .BackhandPower = 396,
          .LobShotSkill = 396,
          .SmashShotSkill = 396,
          .VolleySkill = 396}},
    };
    for (const auto& player : players) {
        PlayerData profile;
        profile.Skills = player.Skills;
        EXPECT_EQ(Screens::PlayingStyle::TextKeyOf(profile), player.Key);
    }
}

TEST(PlayingStyle, TheServersPlayersAreKnownByTheirTeacherFromTheLowestRatingOn) {
    std::set<std::string_view> words;
    for (const std::int32_t rating : {300, 302, 304, 306, 308}) {  // one of every style
        PlayerData player;
        player.Agent = Data::PlayerAgent{
            .PrimaryAcDataUrl = "https://server/files/" + Server::ComputerPlayers::KnowledgeOf({.BaseRating = rating})};
        words.insert(Screens::PlayingStyle::TextKeyOf(player));
    }
    EXPECT_EQ(words, (std::set<std::string_view>{"", "match.style.hitter", "match.style.net", "match.style.runner",
                                                 "match.style.slicer"}));
}
