#pragma once

#include "data/catalogue/CharacterSkinInfo.h"
#include "data/catalogue/GameData.h"

/// Holds the one catalogue. It needs no scene, because the game server runs the same rules. Main thread only.
class GameDataStorage {
public:
    /// Loaded on first use. Only the products' run-time members are ever changed.
    static Data::GameData& GameData();

    /// For tests: another catalogue until the statics are reset. Pointers into the old one end here.
    static void Assign(Data::GameData catalogue);

    static const CharacterSkinInfo& DefaultMaleSkin();
    static const CharacterSkinInfo& DefaultFemaleSkin();
    static const CharacterSkinInfo* FindCharacterSkin(std::int32_t skinId);
};
