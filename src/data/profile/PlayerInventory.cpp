/*
 * Looks up and changes the colours of a player's clothes, and adds bought rackets. A colour is the
 * player's own if there is an entry for the item, else the catalogue's default. Lookups go through
 * ClothColors, which on first use builds the entries from the two older lists; after that the
 * entries alone are read and changed.
 */
#include "data/profile/PlayerInventory.h"

#include "core/util/ConvertUtility.h"
#include "data/catalogue/GameConfig.h"

namespace Data {

namespace {

// All 32 bits set, so each colour channel is at its full value.
constexpr std::int32_t PackedWhite = -1;

}  // namespace

ClothColor ClothColor::Of(const EquipmentItemData& item, engine::Color main, engine::Color second) {
    return {item.Id, ConvertUtility::Color2Int(main), ConvertUtility::Color2Int(second)};
}

void PlayerInventory::BuyItem(std::int32_t racketId) {
    // Buying a racket again leaves the list unchanged.
    if (std::ranges::find(Rackets, racketId) == Rackets.end()) Rackets.push_back(racketId);
}

const std::vector<ClothColor>& PlayerInventory::ClothColors() const {
    // Entries that came with the profile, even an empty list, take precedence over the older
    // lists.
    if (!_clothColors) _clothColors = ReadPairedLists();
    return *_clothColors;
}

std::vector<ClothColor> PlayerInventory::ReadPairedLists() const {
    std::vector<ClothColor> entries;
    if (!_clothColorizers || !_clothColorizersColors) return entries;

    const std::vector<std::int32_t>& colors = *_clothColorizersColors;
    for (const std::int32_t id : *_clothColorizers) {
        // Colours lie in pairs in the order of the ids: the third id has colours 4 and 5. If the
        // list ends after colour 4, the second colour is the catalogue's.
        const std::size_t main = entries.size() * ColorsPerCloth;
        entries.push_back({id, main < colors.size() ? colors[main] : FindDefaultMainColor(id),
                           main + 1 < colors.size() ? colors[main + 1] : FindDefaultSecondColor(id)});
    }
    return entries;
}

const ClothColor* PlayerInventory::FindClothColors(std::int32_t clothId) const {
    const std::vector<ClothColor>& entries = ClothColors();
    const auto found = std::ranges::find(entries, clothId, &ClothColor::ClothId);
    // Points into the list of entries, so it must not be kept across a SetColor, which may add one
    // and move the rest.
    return found == entries.end() ? nullptr : &*found;
}

engine::Color PlayerInventory::GetColor(const EquipmentItemData& item, int colorId) const {
    if (const ClothColor* own = FindClothColors(item.Id)) {
        return ConvertUtility::int2Color(colorId == 0 ? own->MainColor : own->SecondColor);
    }
    return colorId == 0 ? item.DefaultMainColor : item.DefaultSecondColor;
}

std::array<std::int32_t, PlayerInventory::ColorsPerCloth> PlayerInventory::GetColors(std::int32_t clothId) const {
    if (const ClothColor* own = FindClothColors(clothId)) return {own->MainColor, own->SecondColor};
    return {FindDefaultMainColor(clothId), FindDefaultSecondColor(clothId)};
}

void PlayerInventory::SetColor(std::int32_t clothId, int colorId, engine::Color color) {
    // The check also fills `_clothColors`, which may still be unset; without it the push_back
    // would have no list to work on.
    if (!IsClothColorizerBought(clothId)) _clothColors->push_back({clothId});

    // The search cannot fail: a missing entry has just been added.
    ClothColor& entry = *std::ranges::find(*_clothColors, clothId, &ClothColor::ClothId);
    (colorId == 0 ? entry.MainColor : entry.SecondColor) = ConvertUtility::Color2Int(color);
}

std::int32_t PlayerInventory::FindDefaultMainColor(std::int32_t clothId) {
    const EquipmentItemData* item = GameConfig::GetClothes(clothId);
    return item ? ConvertUtility::Color2Int(item->DefaultMainColor) : PackedWhite;
}

std::int32_t PlayerInventory::FindDefaultSecondColor(std::int32_t clothId) {
    const EquipmentItemData* item = GameConfig::GetClothes(clothId);
    return item ? ConvertUtility::Color2Int(item->DefaultSecondColor) : PackedWhite;
}

}  // namespace Data
