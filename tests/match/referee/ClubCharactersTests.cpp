#include <gtest/gtest.h>

#include "core/session/Grid.h"
#include "core/session/StartScene.h"
#include "data/profile/PlayerData.h"
#include "data/rules/PostProcessing.h"
#include "match/character/model/Character.h"
#include "match/character/model/CharacterBody.h"
#include "match/referee/CharactersManager.h"
#include "presentation/EnviromentController.h"
#include "support/GameRig.h"

TEST(ClubCharacters, ThePlayerFollowsTheProfileAndTheFreeCoachLeavesItAlone) {
    GameRig rig;
    LoadStartScene();
    Grid::ENV->BuildClubNow(ClubTypes::Italy);
    const auto profile = std::make_shared<PlayerData>();
    PlayerDataUtility::PostProcessPlayerData(*profile);
    const PlayerData before = *profile;

    Grid::CHM->InitClubState(profile);
    EXPECT_EQ(Grid::CHM->OpponentCharacter()->Body()->BodyType(), BodyTypes::Coach);
    EXPECT_EQ(profile->Skills, before.Skills);
    EXPECT_EQ(profile->PlayerCharacterParams, before.PlayerCharacterParams);

    profile->PlayerCharacterParams.SetSkin(BodyTypes::Blond);
    Grid::CHM->PlayerCharacter()->SplitBody();
    EXPECT_EQ(Grid::CHM->PlayerCharacter()->Body()->BodyType(), BodyTypes::Blond);
}
