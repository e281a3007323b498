#pragma once

#include "data/items/Equipment.h"
#include "data/profile/Gender.h"
#include "engine/math/Color.h"

enum class EquipmentType { None, Shirt, Pants, Shoes };
ENUM_NAMES(EquipmentType, None, Shirt, Pants, Shoes)

/// Where an item is worn, as bits: a dress takes top and bottom.
enum class EquipmentSlot { None = 0, Top = 1, Bottom = 2, Full = 3, Shoes = 4 };
ENUM_NAMES(EquipmentSlot, None, Top, Bottom, Full, Shoes)

namespace Data {

/// A top, a bottom, a dress or a pair of shoes: GameConfig::GetClothes.
struct EquipmentItemData : Equipment {
    std::int32_t Id = 0;
    std::string PrefabName;
    std::string IconName;
    EquipmentType Type = EquipmentType::None;
    EquipmentSlot Slot = EquipmentSlot::None;
    Data::Gender Gender = Data::Gender::Male;
    engine::Color DefaultMainColor{1, 1, 1, 1};
    engine::Color DefaultSecondColor{1, 1, 1, 1};

    bool Covers(EquipmentSlot slot) const { return (static_cast<int>(Slot) & static_cast<int>(slot)) != 0; }

    /// Whether it is still worth buying for somebody who owns these.
    bool IsActualClothes(std::span<const EquipmentItemData* const> purchased) const {
        return CanBeBetterThanAll(purchased);
    }

    /// What messages say of an item; the catalogue's file holds more.
    template <class V> static void Fields(V& v) {
        v("Id", &EquipmentItemData::Id);
        v("Level", &EquipmentItemData::Level);
        v("Gender", &EquipmentItemData::Gender);
        v("Price", &EquipmentItemData::Price);
        v("NameKey", &EquipmentItemData::NameKey);
        v("SkillCap", &EquipmentItemData::SkillCap);
    }
};

struct ShoesEquipmentItemData : EquipmentItemData {
    ShoesEquipmentItemData() = default;
    ShoesEquipmentItemData(std::int32_t id, std::string nameKey, std::string prefabName, std::string iconName) {
        Id = id;
        NameKey = std::move(nameKey);
        PrefabName = std::move(prefabName);
        IconName = std::move(iconName);
    }
};

}  // namespace Data
