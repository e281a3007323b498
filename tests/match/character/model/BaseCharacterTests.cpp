#include "Dressing.h"
#include "core/util/ConvertUtility.h"
#include "engine/animation/Animator.h"
#include "engine/math/Math.h"
#include "match/character/animation/AnimatorControllers.h"

using engine::Color;
using BaseCharacterTest = Dressing;

TEST_F(BaseCharacterTest, OnlyAnOpponentKeepsTheDefaultColoursOfHisClothes) {
    const std::int32_t red = ConvertUtility::Color2Int(Color::Red), blue = ConvertUtility::Color2Int(Color::Blue);
    const CharacterParams look{
        .ClothesTop = 9, .TopColors = {red, blue}, .BottomColors = {blue, red}, .ShoesColors = {-1, red}};

    for (const auto side : {PlayerCourtSides::BottomPlayer, PlayerCourtSides::None}) {
        BaseCharacter& character = Dressed(look, side);
        EXPECT_EQ(character.CharacterType,
                  side == PlayerCourtSides::None ? CharacterTypes::ClubMember : CharacterTypes::Player);
        EXPECT_EQ(character.Body()->GetBodyClothingColor(0), Color::Red);
        EXPECT_EQ(character.Body()->GetBodyClothingColor(1), Color::Blue);
        EXPECT_EQ(character.Body()->GetLegsClothingColor(0), Color::Blue);
        EXPECT_EQ(character.Body()->GetShoesColor(0), Color::White);
        EXPECT_EQ(character.Body()->GetShoesColor(1), Color::Red);
    }

    BaseCharacter& opponent = Dressed(look, PlayerCourtSides::TopPlayer);
    EXPECT_EQ(opponent.CharacterType, CharacterTypes::Opponent);
    EXPECT_EQ(opponent.Body()->GetBodyClothingColor(0), GameConfig::GetClothes(9)->DefaultMainColor);
}

TEST_F(BaseCharacterTest, WhatTheCatalogueDoesNotKnowIsReplacedByDefaults) {
    const std::string men = GameConfig::GetShoes(100)->PrefabName, women = GameConfig::GetShoes(112)->PrefabName;
    const struct {
        CharacterParams look;
        BodyTypes body;
        Names worn;
    } cases[] = {
        {{.CharacterID = 3, .Shoes = 999, .ClothesTop = 999, .ClothesBottom = 999},
         BodyTypes::Blond,
         {"Shirt_Man_White", "Pants_Man_White", men}},
        {{.CharacterID = 77}, BodyTypes::Player, {"Sweater_Man_Grey", "Shorts_Man_White", men}},
        {{.CharacterID = 77, .Gender = 1},
         BodyTypes::WomenBrunette,
         {"Women_Shirt_Colored", "Women_Skirt_White_1", women}},
        {{.CharacterID = 5, .ClothesTop = 23, .ClothesBottom = 21},
         BodyTypes::WomenBrunette,
         {"Women_Full_dress_gray", women}},
        {{.CharacterID = 1, .ClothesTop = 2, .ClothesBottom = 17},
         BodyTypes::Coach,
         {"Jacket_Coach_Man", "Pants_Coach_Man", "Shoes_Man_Court"}},
        {{.CharacterID = 7}, BodyTypes::Coach_Woman, {"Jacket_Coach_Woman", "Pants_Coach_Woman", women}},
        {{.CharacterID = 7, .ClothesTop = 19}, BodyTypes::Coach_Woman, {"Women_Polo", "Pants_Coach_Woman", women}},
    };
    for (const auto& c : cases) {
        SCOPED_TRACE(testing::Message() << "body " << c.look.CharacterID << ", top " << c.look.ClothesTop);
        const CharacterBody& body = *Dressed(c.look).Body();
        EXPECT_EQ(body.BodyType(), c.body);
        EXPECT_EQ(Worn(body), c.worn);
    }
}

TEST_F(BaseCharacterTest, ANewBodyTakesThePlaceAndTheCharacterOfTheOldOne) {
    BaseCharacter& character = Dressed(BodyTypes::Player);
    character.SetPosition({1, 0, 12});
    character.RootTransform().SetRotation(engine::Euler(0, 180, 0));
    const engine::Ref<CharacterBody> oldBody = character.Body();
    engine::EventLog newBodies{character.NewCharacterBody_E};

    EXPECT_EQ(character.SetBody(BodyTypes::Player), oldBody.Get());
    EXPECT_EQ(newBodies.Count(), 0);

    CharacterBody* body = character.SetBody(BodyTypes::WomanAsian);
    EXPECT_FALSE(oldBody);
    ASSERT_TRUE(character.IsAlive());
    ASSERT_EQ(newBodies.Count(), 1);
    EXPECT_EQ(newBodies.Last().NewBody, body);
    EXPECT_EQ(body->Gender(), Data::Gender::Female);
    EXPECT_EQ(character.Object().Parent(), &body->Object());
    for (const engine::Transform* transform : {&character.RootTransform(), &character.Transform()}) {
        EXPECT_LT(glm::distance(transform->Position(), {1, 0, 12}), 1e-5f);
        EXPECT_NEAR(transform->Forward().z, -1, 1e-5f);
    }

    const engine::Ref<BaseCharacter> watched = &character;
    character.DestoryCharacter();
    EXPECT_FALSE(watched);
}

TEST_F(BaseCharacterTest, WhoListensToTheCharacterHearsEveryBody) {
    BaseCharacter& character = Dressed(BodyTypes::Player);
    engine::EventLog impacts{character.ShotAnimationImpact_E}, serves{character.ServeHitAnimation_E};
    engine::EventLog ends{character.EndHitAnimation_E}, moves{character.AnimatorMove_E};

    CharacterBody& body = *character.SetBody(BodyTypes::Blond);
    body.Animator().SetController(AnimatorControllers::Match());
    body.Animator().Play(engine::NameIdOf("ServeHit"));
    rig.Steps(50);

    EXPECT_EQ(impacts.Count(), 1);
    EXPECT_EQ(serves.Count(), 1);
    EXPECT_EQ(ends.Count(), 1);
    EXPECT_EQ(moves.Count(), 50);
}

TEST_F(BaseCharacterTest, TheBottomCharacterMovesFirstAlsoInAYoungerBody) {
    BaseCharacter& top = Dressed(BodyTypes::Player, PlayerCourtSides::TopPlayer);
    BaseCharacter& member = Dressed(BodyTypes::Player, PlayerCourtSides::None);
    BaseCharacter& bottom = Dressed(BodyTypes::Player, PlayerCourtSides::BottomPlayer);
    bottom.SetBody(BodyTypes::Blond);
    top.SetBody(BodyTypes::Blond);

    std::vector<BaseCharacter*> order;
    engine::Connections listening;
    for (BaseCharacter* c : {&top, &member, &bottom})
        listening += c->AnimatorMove_E.Connect([&, c] { order.push_back(c); });
    rig.Steps(1);
    EXPECT_EQ(order, (std::vector{&bottom, &top, &member}));
}

TEST_F(BaseCharacterTest, AComponentThatWasNotInitializedSwitchesItselfOff) {
    BaseCharacter& character = Dressed(BodyTypes::Player);
    const auto& late = character.Object().Add<CharacterEquipment>();
    rig.Frames(1);
    EXPECT_FALSE(late.IsEnabled());
    EXPECT_TRUE(EquipmentOf(character).IsEnabled());
}
