#pragma once

#include <gtest/gtest.h>

#include <set>
#include <string>

#include "data/catalogue/GameConfig.h"
#include "data/profile/PlayerData.h"
#include "engine/render/renderers/SkinnedMeshRenderer.h"
#include "match/character/model/BaseCharacter.h"
#include "match/character/model/CharacterBody.h"
#include "match/character/model/CharacterEquipment.h"
#include "match/character/model/FacialAnimationController.h"
#include "support/GameRig.h"

/// For tests of what a character looks like: it has a body, a racket hand and a face, and does not play.
class Dressing : public testing::Test {
protected:
    using Names = std::set<std::string>;

    static BaseCharacter& Dressed(CharacterParams look, PlayerCourtSides side = PlayerCourtSides::TopPlayer) {
        const auto profile = std::make_shared<PlayerData>();
        profile->PlayerCharacterParams = look;
        auto& character = engine::Instantiate<BaseCharacter>([](engine::SceneObject& object) {
            object.Add<BaseCharacter>();
            object.Add<CharacterEquipment>();
            object.Add<FacialAnimationController>();
        });
        character.Init(profile, "Model", side);
        return character;
    }

    static BaseCharacter& Dressed(BodyTypes bodyType, PlayerCourtSides side = PlayerCourtSides::TopPlayer) {
        return Dressed({.CharacterID = static_cast<std::int32_t>(bodyType)}, side);
    }

    static CharacterEquipment& EquipmentOf(const BaseCharacter& character) {
        return *character.Object().Get<CharacterEquipment>();
    }

    static void Take(CharacterBody& body, std::int32_t id) { body.TakeClothingItem(*GameConfig::GetClothes(id)); }

    /// The templates of what is worn.
    static Names Worn(const CharacterBody& body) {
        Names names;
        for (const ClothingItem* item : body.Object().GetAllInChildren<ClothingItem>())
            names.insert(item->Object().Name);
        return names;
    }

    /// The parts that show skin below the head.
    static Names Bare(const CharacterBody& body) {
        Names names;
        for (const engine::SceneObject& part : body.Object().FindChild("Meshes")->Children()) {
            if (!part.Get<engine::SkinnedMeshRenderer>()) continue;
            EXPECT_TRUE(names.insert(part.Name).second) << part.Name;
        }
        names.erase("Head");
        names.erase("Hair");
        return names;
    }

    GameRig rig;
};
