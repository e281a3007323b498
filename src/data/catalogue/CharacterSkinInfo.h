#pragma once

#include <string>

#include "core/types/BodyTypes.h"
#include "data/profile/Gender.h"

/// One body and what it wears until the player chooses. All of them: GameConfig::CharSkins.
struct CharacterSkinInfo {
    BodyTypes Type = BodyTypes::Player;
    bool IsPlayable = false;
    Data::Gender Gender = Data::Gender::Male;
    std::int32_t DefaultTop = 0;  // 0 for the coaches, who wear their own
    std::int32_t DefaultBottom = 0;
    std::int32_t DefaultShoes = 0;
    std::string PortraitPath;
    std::string PrefabName;

    std::int32_t Id() const { return static_cast<std::int32_t>(Type); }
};
