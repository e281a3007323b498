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

struct PreMatchRig : GameRig {
    PreMatchRig() {
        LoadStartScene();
        UIManager::LoadSceneNow();
        Grid::PLC->PlayerData = Player;
        Player->EloRating = Opponent->EloRating = 400;
        Player->PlayerCharacterParams.FinalMasteryLevel = 1;
    }

    std::string Promise() {
        Screens::PreMatchScreen::Show({.PlayerData = Player, .OpponentData = Opponent});
        Frames(1);
        const auto* shown = Nodes::Find("_promiseText");
        return shown ? Nodes::TextOf(*shown) : "\n";
    }

    std::shared_ptr<PlayerData> Player = std::make_shared<PlayerData>(), Opponent = std::make_shared<PlayerData>();
};

TEST(PreMatchScreen, TellsTwiceThatTimingCountsMoreThanTheLevelAndThenHowTheLastMatchOfTheTwoEnded) {
    PreMatchRig rig;
    rig.Opponent->PlayerCharacterParams.FinalMasteryLevel = 13;
    rig.Opponent->ID = "vera";
    for (const char* expected : {"Timing counts more than level\n", "Timing counts more than level\n", "\n"})
        EXPECT_EQ(rig.Promise(), expected);

    rig.Player->Statistics.LastMatches = {{.playerID_1 = "vera", .score_0 = 3, .score_1 = 7}};
    EXPECT_EQ(rig.Promise(), "Last time: 3:7\n");
}

TEST(PreMatchScreen, TellsWhoHasUnspentSkillPointsWhatTheyHaveLearned) {
    PreMatchRig rig;
    rig.Player->PlayerCharacterParams.Level = 5;
    rig.Player->PlayerCharacterParams.FinalMasteryLevel = 2;
    EXPECT_EQ(rig.Promise(), "Skills learned: level 2 of 5\n");
}

}  // namespace
