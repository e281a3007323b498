#include "ui/screens/results/MatchResultWindow.h"

#include <gtest/gtest.h>

#include "core/session/StartScene.h"
#include "devtools/player/Nodes.h"
#include "engine/ui/controls/Button.h"
#include "engine/ui/graphics/Text.h"
#include "support/GameRig.h"
#include "ui/framework/windows/UIManager.h"
#include "ui/framework/windows/WindowSample.h"

namespace {

std::string ShownText(std::string_view node) {
    const auto found = Nodes::FindAll(node);
    return found.empty() ? "" : found.front()->Get<engine::Text>()->Get();
}

TEST(MatchResultWindow, TellsWhatThisMatchMeant) {
    const struct {
        const char *Sample, *Node, *Text;
    } cases[] = {{"coach", "_resultLabel", "Well played!"},
                 {"lost-round", "_resultLabel", "Defeat"},
                 {"lost-final", "_cupRoundText", "Final"},
                 {"lost-final", "_cupText", "2nd place. A cup is yours!"},
                 {"revenge", "_adviceText", "Revenge! Piet Vermaas beat you 7:5 last time."},
                 {"won-round", "_adviceText", ""},
                 {"won-unspent", "_acceptLabel", "Spend them"}};
    for (const auto& [sample, node, text] : cases) {
        SCOPED_TRACE(sample);
        GameRig rig;
        LoadStartScene();
        UIManager::LoadSceneNow();
        UI::WindowSample::All().at(std::string("MatchUI/") + sample)();
        rig.Frames(20, 0.1);
        EXPECT_EQ(ShownText(node), text);
    }
}

TEST(MatchResultWindow, ADefeatAlwaysHasAWordOfTheCoachAndALostCupTheWayToTheNext) {
    const struct {
        const char* Sample;
        bool HasAchievement;
        const char* Offer;
    } cases[] = {{"unspent", false, "Spend them"},
                 {"lost-round", false, "Enter"},
                 {"achievement", true, "Enter"},
                 {"achievement-unspent", true, "Spend them"},
                 {"achievement-final", false, "Spend them"}};  // it is named with the prize, which brings its reward
    for (const auto& c : cases) {
        SCOPED_TRACE(c.Sample);
        GameRig rig;
        LoadStartScene();
        UIManager::LoadSceneNow();
        UI::WindowSample::All().at(std::string("MatchUI/") + c.Sample)();
        rig.Frames(20, 0.1);
        EXPECT_NE(ShownText("_adviceText"), "");
        EXPECT_EQ(!ShownText("_achievementText").empty(), c.HasAchievement);
        EXPECT_EQ(ShownText("_acceptLabel"), c.Offer);
    }
}

TEST(MatchResultWindow, ShowsEverythingAtOnceToWhoeverPressesContinueEarly) {
    GameRig rig;
    LoadStartScene();
    UIManager::LoadSceneNow();
    UI::WindowSample::All().at("MatchUI/won-round")();
    rig.Frames(5, 0.1);
    EXPECT_FALSE(Nodes::Find("_okButton"));

    Nodes::Find("_showAllButton")->Get<engine::Button>()->Clicked_E.Raise();
    rig.Frames(5, 0.1);
    EXPECT_TRUE(Nodes::Find("_okButton"));
    EXPECT_EQ(ShownText("_ratingLabel"), "1295");
}

}  // namespace
