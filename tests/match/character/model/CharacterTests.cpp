#include "match/character/model/Character.h"

#include <gtest/gtest.h>

#include "engine/input/Input.h"
#include "engine/render/Camera.h"
#include "engine/ui/events/ClickBody.h"
#include "engine/ui/events/SceneRaycaster.h"
#include "match/character/model/CharacterBody.h"
#include "match/referee/Judge.h"
#include "support/GameRig.h"

TEST(Character, AClickOnItsBodyNamesTheCharacter) {
    GameRig rig;
    auto& camera = rig.Create("Camera").Add<engine::Camera>();
    camera.Object().Add<engine::SceneRaycaster>();
    camera.Transform().SetPosition({0, 1, -5});
    auto& character = rig.Create("Character").Add<Character>();
    character.SetBodyItems(BodyTypes::Player, 0, 0, 0);
    character.SetBody(BodyTypes::Blond);
    character.SetPosition({1, 0, 0});
    engine::EventLog clicks{BaseCharacter::CharacterClicked};

    for (const float x : {0.3f, 1.4f}) {
        engine::Input::Inject::MouseMove(camera.WorldToScreen({x, 1, 0}));
        for (const bool isDown : {true, false}) {
            engine::Input::Inject::Mouse(engine::MouseButton::Left, isDown);
            rig.Frames(1);
        }
    }

    ASSERT_EQ(clicks.Count(), 1);
    EXPECT_EQ(clicks.Last().Character, &character);
    EXPECT_NEAR(clicks.Last().CharacterPosition.x, 1, 0.01f);
}

TEST(Character, InAMatchItsBodyTakesNoClicksUnlessItIsFreePractice) {
    GameRig rig;
    auto& character = rig.Create("Character").Add<Character>();
    character.SetBodyItems(BodyTypes::Player, 0, 0, 0);
    const engine::ClickBody& collider = character.Body()->Collider();

    for (const MatchTypes type : {MatchTypes::Free, MatchTypes::League}) {
        Judge::MatchStart_E.Raise({.Matchtype = type});
        EXPECT_EQ(collider.IsEnabled(), type == MatchTypes::Free);
        EXPECT_EQ(collider.Box.Extents().x, 0.25f);

        Judge::MatchEnd_E.Raise({});
        EXPECT_TRUE(collider.IsEnabled());
        EXPECT_EQ(collider.Box.Extents().x, 0.5f);
    }
}
