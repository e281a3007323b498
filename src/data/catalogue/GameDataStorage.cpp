/*
 * Keeps the one catalogue in an optional that is filled on first use, or earlier by Assign, and
 * emptied when the statics are reset.
 */
#include "data/catalogue/GameDataStorage.h"

#include "data/catalogue/GameConfig.h"
#include "data/catalogue/LocalStore.h"
#include "engine/base/Statics.h"

namespace {

std::optional<Data::GameData> current;
const engine::StaticReset forgetCatalogue{[] { current.reset(); }};

}  // namespace

Data::GameData& GameDataStorage::GameData() {
    // A catalogue from Assign is already present, so it is neither loaded nor reported to
    // LocalStore.
    if (!current) {
        current = Data::GameData::Load();
        Data::LocalStore::ReportPrices(*current);
    }
    return *current;
}

void GameDataStorage::Assign(Data::GameData catalogue) {
    current = std::move(catalogue);
}

const CharacterSkinInfo& GameDataStorage::DefaultMaleSkin() {
    return GameConfig::CharSkins()[0];
}

const CharacterSkinInfo& GameDataStorage::DefaultFemaleSkin() {
    // Row 4 is Body::WomenBrunette.
    return GameConfig::CharSkins()[4];
}

const CharacterSkinInfo* GameDataStorage::FindCharacterSkin(std::int32_t skinId) {
    const auto skins = GameConfig::CharSkins();
    const auto found = std::ranges::find(skins, skinId, &CharacterSkinInfo::Id);
    return found == skins.end() ? nullptr : &*found;
}
