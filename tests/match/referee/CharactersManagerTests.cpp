#include "match/referee/CharactersManager.h"

#include "app/Exhibition.h"
#include "core/session/Grid.h"
#include "data/catalogue/GameConfig.h"
#include "data/profile/PlayerData.h"
#include "match/character/model/Character.h"
#include "match/character/model/CharacterBody.h"
#include "match/physics/court/CourtAreas.h"
#include "match/referee/strike/CharacterGameBehaviour.h"
#include "presentation/club/EnviromentController.h"
#include "support/GameRig.h"
#include "support/VectorMatchers.h"

TEST(CharactersManager, TheRulesApplyOnlyOnTheCourt) {
    GameRig rig;
    Exhibition::Prepare();
    Character& player = *Grid::CHM->PlayerCharacter();
    Character& coach = *Grid::CHM->OpponentCharacter();
    EXPECT_EQ(player.CommanderType(), CommanderTypes::Human);
    EXPECT_EQ(coach.CommanderType(), CommanderTypes::WallAI);
    EXPECT_EQ(coach.Body()->BodyType(), BodyTypes::Coach);
    EXPECT_FALSE(player.GameBehaviour()->IsEnabled());
    rig.Steps(10);

    Grid::CHM->SetCourtState();
    const CourtAreas& court = Grid::ENV->CourtAreas();
    EXPECT_THAT(player.RootTransform().Position(), IsNear(court.BottomSideStartPointRight->Position(), 0.01f));
    EXPECT_THAT(coach.RootTransform().Position(), IsNear(court.TopSideStartPointLeft->Position(), 0.01f));
    EXPECT_TRUE(coach.GameBehaviour()->IsEnabled());

    Grid::CHM->SetAfterMatchState();
    EXPECT_FALSE(coach.GameBehaviour()->IsEnabled());
    rig.Steps(10);
}

TEST(CharactersManager, NewCharactersTakeOverTheSettingsThatWereKept) {
    GameRig rig;
    Exhibition::Prepare();
    const engine::Ref<Character> old = Grid::CHM->PlayerCharacter();
    old->SetCommander(CommanderTypes::WallAI);
    old->GameBehaviour()->IsUseShotCircle = false;
    const auto profile = old->PlayerData();

    Grid::CHM->KeepCharacterSettings();
    Grid::CHM->Reset(profile);
    rig.Steps(2);

    EXPECT_FALSE(old);
    EXPECT_EQ(Grid::CHM->PlayerCharacter()->CommanderType(), CommanderTypes::WallAI);
    EXPECT_FALSE(Grid::CHM->PlayerCharacter()->GameBehaviour()->IsUseShotCircle);
    EXPECT_TRUE(Grid::CHM->OpponentCharacter()->GameBehaviour()->IsUseShotCircle);
}

TEST(CharactersManager, ThePlayerIsDressedAnewAsTheProfileIsByThen) {
    GameRig rig;
    BaseCharacter::bUseCombiner = true;
    Exhibition::Prepare();
    const auto profile = std::make_shared<PlayerData>();
    Grid::CHM->Reset(profile);

    profile->PlayerCharacterParams.SetSkin(BodyTypes::Blond);
    Grid::CHM->PlayerCharacter()->SplitBody();
    EXPECT_EQ(Grid::CHM->PlayerCharacter()->Body()->BodyType(), BodyTypes::Blond);
}

TEST(CharactersManager, ACoachIsMorePreciseAndSlowerThanThePlayer) {
    using enum SkillPointType;
    GameRig rig;
    PlayerData player;
    const auto coachOf = [&] {
        return CharactersManager::CreateCoachData(player, GameConfig::Coaches()[0], {}, /*adjust*/ true)->Skills;
    };
    EXPECT_NEAR(coachOf().GetPhysicalValue(Precision), 5, 0.07f);

    player.Skills.SetPhysicalValue(Precision, 4.5f);
    player.Skills.SetPhysicalValue(Speed, 6);
    EXPECT_NEAR(coachOf().GetPhysicalValue(Precision), 5.85f, 0.15f);
    EXPECT_NEAR(coachOf().GetPhysicalValue(Speed), 5.5f, 0.07f);
    EXPECT_NEAR(player.Skills.GetPhysicalValue(Speed), 6, 0.04f);
}
