#pragma once

#include <string>

struct CharacterSkinInfo;

namespace Data {
struct CoachInfo;
struct EquipmentItemData;
struct LocationInfo;
struct RacketInfo;
}  // namespace Data

// What the profile controller's events say. The items are the catalogue's, and stay as long as the game runs.

struct PlayerNameChangedEventArgs {
    std::string Name;
};

struct RacketEquippedEventArgs {
    const Data::RacketInfo* Racket;
};

struct RacketPurchasedEventArgs {
    const Data::RacketInfo* Racquet;
};

struct ShoesEquippedEventArgs {
    const Data::EquipmentItemData* Shoes;
};

struct ClothesPurchasedEventArgs {
    const Data::EquipmentItemData* Clothes;
};

struct ClothesChangedEventArgs {
    const Data::EquipmentItemData* Top;
    const Data::EquipmentItemData* Bottom;  // none under a dress
    const Data::EquipmentItemData* Shoes;
};

struct CharacterSkinChangedEventArgs {
    const CharacterSkinInfo* Skin;
};

struct CoachHiredEventArgs {
    const Data::CoachInfo* Coach;
};

struct ClubPurchasedEventArgs {
    const Data::LocationInfo* Club;
};

struct ClubChangedEventArgs {
    const Data::LocationInfo* Club;
};
