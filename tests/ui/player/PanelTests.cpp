#include <gmock/gmock.h>

#include "core/session/StartScene.h"
#include "devtools/player/Nodes.h"
#include "engine/render/Camera.h"
#include "engine/scene/Scene.h"
#include "engine/ui/files/Template.h"
#include "support/TestMatch.h"
#include "ui/framework/windows/UIManager.h"
#include "ui/player/panels/CharacterPanels.h"
#include "ui/player/panels/CharacterPromoUI.h"
#include "ui/player/panels/CharactersPanelUI.h"

using testing::AllOf;
using testing::HasSubstr;

namespace {

/// Twenty metres before the origin, looking at it.
void AddCamera() {
    engine::SceneObject& camera = engine::Scenes::Active().Create("Camera");
    camera.Transform().SetPosition({0, 1, -20});
    camera.Add<engine::Camera>();
}

TEST(CharacterPanels, ALabelStandsOverItsTargetUnlessThatIsBehindTheCamera) {
    GameRig rig;
    LoadStartScene();
    UIManager::LoadSceneNow();
    AddCamera();
    engine::SceneObject& head = engine::Scenes::Active().Create("Head");
    CharacterPanels::SetQuickMatchText(head.Transform(), "<size=200>?");
    const auto shownText = [&] {
        rig.Frames(2);
        const engine::SceneObject* label = Nodes::Find("_quickCharacterText/_body");
        return label ? Nodes::TextOf(*label) : "";
    };
    EXPECT_EQ(shownText(), "");

    CharacterPanels::ShowQuickMatchText(true);
    EXPECT_EQ(shownText(), engine::Text::Foreign("<size=200>?") + "\n");
    head.Transform().SetPosition({0, 0, -30});
    EXPECT_EQ(shownText(), "");
}

TEST(CharactersPanelUI, TellsWhatBothCharactersOfAMatchDo) {
    TestMatch match;
    AddCamera();
    engine::Template::Load("Developer/CharactersPanelUI").Instantiate();
    match.Frames(2);
    EXPECT_FALSE(Nodes::Find("_playerInfoPanel/Panel"));

    CharactersPanelUI::IsUpdatePanels = true;
    match.Frames(20);
    const std::string both = Nodes::TextOf(*engine::Ref(Nodes::Find("_playerInfoPanel/Panel"))) +
                             Nodes::TextOf(*engine::Ref(Nodes::Find("_opponentInfoPanle/Panel")));
    EXPECT_THAT(both, AllOf(HasSubstr("ServePreparation"), HasSubstr("PrepareReceiveServe")));
    CharactersPanelUI::IsUpdatePanels = false;
}

TEST(CharactersPanelsController, StandsAtBothCharactersFeet) {
    TestMatch match;
    AddCamera();
    engine::Template::FromText(R"(<Screen><Include file="Developer/CharactersPanels"/></Screen>)").Instantiate();
    CharactersPanelUI::IsUpdatePanels = true;
    match.Frames(2);
    EXPECT_TRUE(Nodes::Find("_bottomCharacterPanel/Panel"));
    EXPECT_TRUE(Nodes::Find("_topCharacterPanel/Panel"));
    CharactersPanelUI::IsUpdatePanels = false;
}

TEST(CharacterPromoUI, ShowsOneBody) {
    GameRig rig;
    const engine::SceneObject& promo =
        engine::Template::FromText(
            R"(<Box class="CharacterPromoUI"><Box name="_charactersBodys"><Box/><Box/></Box></Box>)")
            .Instantiate();
    const auto bodies = promo.FindChild("_charactersBodys")->Children();
    promo.Get<CharacterPromoUI>()->ChangePromoSkin(1);
    std::vector<bool> shown;
    for (const engine::SceneObject& body : bodies) shown.push_back(body.IsActive());
    EXPECT_THAT(shown, testing::ElementsAre(false, true));
}

}  // namespace
