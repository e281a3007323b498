#pragma once

#include <string_view>
#include <vector>

#include "data/catalogue/GameFeatureInfo.h"
#include "data/catalogue/LocationInfo.h"
#include "data/catalogue/ProductInfo.h"
#include "data/catalogue/TournamentsData.h"
#include "data/items/EquipmentItemData.h"
#include "data/items/RacketInfo.h"
#include "data/profile/Achievement.h"
#include "engine/formats/Json.h"

namespace Data {

/// The catalogue: what the designers fill in, in `assets/GameData.json`. GameDataStorage holds the game's, and
/// GameConfig finds things in it by id. Its records point at each other, so it can be moved but not copied.
struct GameData {
    TournamentsData Tournaments;
    std::vector<LocationInfo> Clubs;
    std::vector<EquipmentItemData> Shoes;
    std::vector<RacketInfo> Rackets;
    GameFeatureInfo JoinTournament;
    ::Achievements::AchievementData Achievements;
    std::vector<ProductInfo> Products;

    GameData() = default;
    GameData(GameData&&) = default;
    GameData& operator=(GameData&&) = default;

    static GameData Read(const engine::Json& catalogue, const engine::Json& schedule);
    /// Reads the files that ship with the game.
    static GameData Load();

    /// The product with that id, or none. Of two with one id, the later counts.
    const ProductInfo* FindProduct(std::string_view productId) const;
    ProductInfo* FindProduct(std::string_view productId);

    /// The tops and dresses that the player may wear.
    static std::vector<const EquipmentItemData*> GetTopClothesForPlayer(const PlayerData& playerData);

private:
    void ResolveIds();
};

}  // namespace Data
