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

TEST(PreMatchScreen, TellsTwiceThatTimingCountsMoreThanTheLevelAndThenHowTheLastMatchOfTheTwoEnded) {
    GameRig rig;
    LoadStartScene();
    UIManager::LoadSceneNow();
    const auto player = Grid::PLC->PlayerData = std::make_shared<PlayerData>(),
               opponent = std::make_shared<PlayerData>();
    player->EloRating = opponent->EloRating = 400;
    player->PlayerCharacterParams.FinalMasteryLevel = 1;
    opponent->PlayerCharacterParams.FinalMasteryLevel = 13;
    opponent->ID = "vera";
    for (const char* expected :
         {"Timing counts more than level\n", "Timing counts more than level\n", "\n", "Last time: 3:7\n"}) {
        if (std::string_view(expected).starts_with("Last")) {
            player->Statistics.LastMatches = {{.playerID_1 = "vera", .score_0 = 3, .score_1 = 7}};
        }
        Screens::PreMatchScreen::Show({.PlayerData = player, .OpponentData = opponent});
        rig.Frames(1);
        const auto* shown = Nodes::Find("_promiseText");
        EXPECT_EQ(shown ? Nodes::TextOf(*shown) : "\n", expected);
    }
}

TEST(PreMatchScreen, TellsWhoHasUnspentSkillPointsWhatTheyHaveLearned) {
    GameRig rig;
    LoadStartScene();
    UIManager::LoadSceneNow();
    const auto player = Grid::PLC->PlayerData = std::make_shared<PlayerData>(),
               opponent = std::make_shared<PlayerData>();
    player->EloRating = opponent->EloRating = 400;
    player->PlayerCharacterParams.Level = 5;
    player->PlayerCharacterParams.FinalMasteryLevel = 2;
    Screens::PreMatchScreen::Show({.PlayerData = player, .OpponentData = opponent});
    rig.Frames(1);
    const auto* shown = Nodes::Find("_promiseText");
    EXPECT_EQ(shown ? Nodes::TextOf(*shown) : "", "Skills learned: level 2 of 5\n");
}

}  // namespace
