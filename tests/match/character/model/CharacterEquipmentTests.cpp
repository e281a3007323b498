#include "Dressing.h"
#include "match/character/model/Racket.h"

using CharacterEquipmentTest = Dressing;

TEST_F(CharacterEquipmentTest, TheRacketLiesAlongTheRightPivotAndIsCarriedByItsThroatInTheLeft) {
    BaseCharacter& character = Dressed(BodyTypes::Player);
    CharacterEquipment& equipment = EquipmentOf(character);
    const auto centerIn = [&](const engine::Transform& pivot) {
        return pivot.InverseTransformPoint(equipment.RacketCenter());
    };

    equipment.TakeRacquet(/*show*/ true, /*rightHand*/ true);
    EXPECT_LT(glm::distance(centerIn(character.Body()->HandPivot()), {0, 0, 0.5f}), 1e-5f);

    equipment.TakeRacquet(/*show*/ false, /*rightHand*/ true);
    EXPECT_FALSE(equipment.CurrentRacquet()->Object().IsActive());

    equipment.TakeRacquet(/*show*/ true, /*rightHand*/ false);
    EXPECT_TRUE(equipment.CurrentRacquet()->Object().IsActive());
    EXPECT_LT(glm::distance(centerIn(character.Body()->HandPivotLeft()), {0.015f, 0.025f, 0.25f}), 1e-5f);
}

TEST_F(CharacterEquipmentTest, ANewBodyGetsTheRacketOfTheProfileAndAnUnknownIdTheFirst) {
    BaseCharacter& character = Dressed({.Racquet = 3, .OverrideRacket = 7});
    const auto held = [&] { return EquipmentOf(character).CurrentRacquet()->Object().Name; };

    EquipmentOf(character).ChangeRacket(5);
    EquipmentOf(character).ChangeRacket(999);
    EXPECT_EQ(held(), "Racket_0");
    EXPECT_EQ(character.Body()->HandPivot().Object().ChildCount(), 1);

    character.SetBody(BodyTypes::Asian);
    EXPECT_EQ(held(), "Racket_7");
    EXPECT_EQ(EquipmentOf(character).CurrentRacquet()->Object().Parent(), &character.Body()->HandPivot().Object());
}
