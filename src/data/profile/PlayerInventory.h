#pragma once

#include <array>
#include <optional>
#include <string>
#include <vector>

#include "data/catalogue/ClubTypes.h"
#include "engine/math/Color.h"

namespace Data {

struct EquipmentItemData;

/// The colours that the player chose for one piece of clothing, packed by ConvertUtility::Color2Int.
struct ClothColor {
    std::int32_t ClothId = 0;
    std::int32_t MainColor = 0;
    std::int32_t SecondColor = 0;

    static ClothColor Of(const EquipmentItemData& item, engine::Color main, engine::Color second);

    bool operator==(const ClothColor&) const = default;

    template <class V> static void Fields(V& v) {
        v("ClothId", &ClothColor::ClothId);
        v("MainColor", &ClothColor::MainColor);
        v("SecondColor", &ClothColor::SecondColor);
    }
};

/// What the player has bought. What is free is owned without being listed: ask PlayerDataUtility.
class PlayerInventory {
public:
    static constexpr int ColorsPerCloth = 2;

    std::vector<std::string> HiredCoaches;
    std::vector<ClubTypes> Clubs;
    std::vector<std::int32_t> Clothes;  // shoes too
    std::vector<std::int32_t> Rackets;
    std::vector<std::int32_t> HiddenClothes;  // not offered to this player
    std::string PremiumStatusId;  // these two only travel with the profile; the wallet's are the ones that count
    std::int64_t PremiumStatusExpirationTime = 0;

    void BuyItem(std::int32_t racketId);
    void AddHiredCoach(std::string coachId) { HiredCoaches.push_back(std::move(coachId)); }
    void AddClub(ClubTypes clubType) { Clubs.push_back(clubType); }

    /// The chosen colours: one entry for each piece of clothing whose colouriser was bought.
    const std::vector<ClothColor>& ClothColors() const;
    const ClothColor* FindClothColors(std::int32_t clothId) const;
    bool IsClothColorizerBought(std::int32_t clothId) const { return FindClothColors(clothId) != nullptr; }

    /// The player's own colour, else the item's. `colorId` is 0 for the main colour and 1 for the second.
    engine::Color GetColor(const EquipmentItemData& item, int colorId) const;
    /// Both colours of an item, packed; white for an item that the catalogue does not know.
    std::array<std::int32_t, ColorsPerCloth> GetColors(std::int32_t clothId) const;
    void SetColor(std::int32_t clothId, int colorId, engine::Color color);

    static std::int32_t FindDefaultMainColor(std::int32_t clothId);
    static std::int32_t FindDefaultSecondColor(std::int32_t clothId);

    template <class V> static void Fields(V& v) {
        v("HiredCoaches", &PlayerInventory::HiredCoaches);
        v("clothColorizers", &PlayerInventory::_clothColorizers);
        v("clothColorizersColors", &PlayerInventory::_clothColorizersColors);
        v("Clubs", &PlayerInventory::Clubs);
        v("ClothColors", &PlayerInventory::_clothColors);
        v("Clothes", &PlayerInventory::Clothes);
        v("Items", &PlayerInventory::Rackets);
        v("HiddenClothes", &PlayerInventory::HiddenClothes);
        v("PremiumStatusId", &PlayerInventory::PremiumStatusId);
        v("PremiumExpTS", &PlayerInventory::PremiumStatusExpirationTime);
    }

private:
    std::vector<ClothColor> ReadPairedLists() const;

    // Older profiles hold ids and colours in two lists; they are converted when the colours are first asked for.
    std::optional<std::vector<std::int32_t>> _clothColorizers;
    std::optional<std::vector<std::int32_t>> _clothColorizersColors;
    mutable std::optional<std::vector<ClothColor>> _clothColors;
};

}  // namespace Data
