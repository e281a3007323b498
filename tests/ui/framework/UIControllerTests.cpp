#include "ui/framework/views/UIController.h"

#include <gtest/gtest.h>

#include "core/session/Grid.h"
#include "core/session/SessionController.h"
#include "core/session/StartScene.h"
#include "engine/base/Format.h"
#include "engine/ui/files/Template.h"
#include "support/GameRig.h"
#include "ui/player/panels/CharactersPanelUI.h"

namespace {

TEST(UIController, ADevelopersMenuPausesUntilTheLastMenuIsHidden) {
    GameRig rig;
    LoadStartScene();
    for (const char* menu : {"Developer", "MatchInfo", "FileSelector"}) {
        engine::Template::FromText(engine::Format(R"(<Box class="Menu" menu-type="{0}" active="false"/>)", menu))
            .Instantiate(&Grid::UI->Object());
    }
    const auto show = [](UIMenuTypes menu, bool state) { Grid::UI->ShowMenu(menu, state); };

    show(UIMenuTypes::MatchInfo, true);
    EXPECT_FALSE(Grid::SEC->IsGamePaused());
    show(UIMenuTypes::Developer, true);
    EXPECT_TRUE(Grid::SEC->IsGamePaused());
    show(UIMenuTypes::Developer, false);
    EXPECT_TRUE(Grid::SEC->IsGamePaused()) << "one is still open";
    show(UIMenuTypes::MatchInfo, false);
    EXPECT_FALSE(Grid::SEC->IsGamePaused());

    show(UIMenuTypes::Developer, true);
    show(UIMenuTypes::FileSelector, true);
    show(UIMenuTypes::Developer, false);
    show(UIMenuTypes::FileSelector, false);
    EXPECT_TRUE(Grid::SEC->IsGamePaused()) << "what was chosen decides how it goes on";
}

TEST(UIController, TheTextsOverTheCharactersGoWithTheCanvas) {
    GameRig rig;
    LoadStartScene();
    Grid::UI->HideUI(/*state*/ true);
    EXPECT_TRUE(!Grid::UI->IsUIHided() && CharactersPanelUI::IsUpdatePanels);
    Grid::UI->ShowDevUI();
    EXPECT_TRUE(!Grid::UI->IsUIHided() && !CharactersPanelUI::IsUpdatePanels);
}

}  // namespace
