#include "ui/screens/results/PreMatchScreen.h"

#include <gmock/gmock.h>

#include "core/session/Grid.h"
#include "core/session/StartScene.h"
#include "data/profile/PlayerData.h"
#include "devtools/player/Nodes.h"
#include "match/referee/MatchInfo.h"
#include "profile/controller/PlayerController.h"
#include "support/GameRig.h"
#include "ui/framework/windows/UIManager.h"

namespace {

TEST(PreMatchScreen, NamesAFavoriteWhereTheRatingsAreCertain) {
    GameRig rig;
    LoadStartScene();
    UIManager::LoadSceneNow();
    const auto player = Grid::PLC->PlayerData = std::make_shared<PlayerData>(),
               opponent = std::make_shared<PlayerData>();
    player->EloRating = 400;
    player->PlayerCharacterParams.FinalMasteryLevel = 1;
    opponent->Name = "Vera";
    opponent->ID = "vera";

    const struct {
        std::int32_t Rating;
        const char* Favorite;
        std::int32_t LevelBySkills = 1;
        std::int32_t PerfectStrokes = 6;  // of ten
        std::int32_t MatchesPlayed = 30;
    } cases[] = {{300, "Favorite: you"},
                 {300, "Favorite: you", 1, 6, 9},
                 {330, "An even match"},
                 {470, "An even match"},
                 {330, "", 1, 6, 9},
                 {470, "An even match, thanks to your timing", 4},
                 {300, "Favorite: you, thanks to your timing", 4},
                 {300, "Favorite: you", 4, 4},
                 {550, ""},
                 {600, "Favorite: Vera"},
                 {600, "", 1, 6, 9},
                 {600, "Timing counts more than level", 13, 4, 9}};
    for (const auto& c : cases) {
        opponent->EloRating = c.Rating;
        opponent->PlayerCharacterParams.FinalMasteryLevel = c.LevelBySkills;
        LeagueFixtures last;
        last.Stats.BottomPlayer = {.Strokes = 10, .PerfectStrokes = c.PerfectStrokes};
        player->Statistics.LastMatches = {last};
        player->Statistics.LeagueMatchesPlayed = c.MatchesPlayed;
        Screens::PreMatchScreen::Show({.PlayerData = player, .OpponentData = opponent});
        rig.Frames(1);
        const auto* shown = Nodes::Find("_favoriteText");
        EXPECT_EQ(shown ? Nodes::TextOf(*shown) : "\n", std::string(c.Favorite) + "\n");
    }
}

TEST(PreMatchScreen, TellsTwiceThatTimingCountsMoreThanTheLevelAndThenHowTheLastMatchOfTheTwoEnded) {
    GameRig rig;
    LoadStartScene();
    UIManager::LoadSceneNow();
    const auto player = Grid::PLC->PlayerData = std::make_shared<PlayerData>(),
               opponent = std::make_shared<PlayerData>();
    player->EloRating = opponent->EloRating = 400;
    opponent->PlayerCharacterParams.FinalMasteryLevel = 13;
    opponent->ID = "vera";
    for (const char* expected :
         {"Timing counts more than level\n", "Timing counts more than level\n", "\n", "Last time: 3:7\n"}) {
        if (std::string_view(expected).starts_with("Last")) {
            player->Statistics.LastMatches = {{.playerID_1 = "vera", .score_0 = 3, .score_1 = 7}};
        }
        Screens::PreMatchScreen::Show({.PlayerData = player, .OpponentData = opponent});
        rig.Frames(1);
        const auto* shown = Nodes::Find("_favoriteText");
        EXPECT_EQ(shown ? Nodes::TextOf(*shown) : "\n", expected);
    }
}

}  // namespace
