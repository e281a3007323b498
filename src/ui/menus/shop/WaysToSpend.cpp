#include "ui/menus/shop/WaysToSpend.h"

#include "core/session/Grid.h"
#include "core/text/LocalizationManager.h"
#include "data/catalogue/GameConfig.h"
#include "data/catalogue/LocationInfo.h"
#include "data/rules/Clans.h"
#include "data/rules/Discounts.h"
#include "data/rules/EquipmentChoice.h"
#include "data/rules/Ownership.h"
#include "engine/ui/files/LayoutClass.h"
#include "engine/ui/files/StyleSheet.h"
#include "profile/controller/PlayerController.h"
#include "ui/competition/clan/ClubTab.h"
#include "ui/competition/clan/ClubWindow.h"
#include "ui/framework/lists/ListSelection.h"
#include "ui/framework/widgets/UISpriteManager.h"
#include "ui/player/window/PlayerWindow.h"

namespace UI::Shop {
namespace {

const engine::LayoutClass<ThingToOwn> thingToOwnClass{"ThingToOwn"};
const engine::LayoutClass<WaysToSpend> waysToSpendClass{"WaysToSpend"};

bool IsLocked(const Data::Equipment& item) {
    return !item.UnlockRequirements.Check(*Grid::PLC->PlayerData);
}

/// The one that the next levels bring first; none for a player who has come so far that all can be bought.
template <class Item> const Item* NextToUnlock(std::span<const Item> items, auto isSuitable) {
    const Item* next = nullptr;
    for (const Item& item : items) {
        const bool isSooner = !next || item.UnlockRequirements.PlayerLevel < next->UnlockRequirements.PlayerLevel;
        if (isSooner && IsLocked(item) && isSuitable(item)) next = &item;
    }
    return next;
}

/// The one that would help most today, if possible for the coins that the player has. If none would, it is the next one
/// to come, and at last the player's own.
const Data::RacketInfo* RacketToShow() {
    const PlayerData& profile = *Grid::PLC->PlayerData;
    if (const auto* affordable = PlayerDataUtility::GetMostHelpfulRacketToBuy(profile)) return affordable;
    if (const auto* better = PlayerDataUtility::GetRacketBetterThanCurrent(profile, /*value*/ 1, /*premiumOnly*/ false))
        return better;
    const auto* next = NextToUnlock(GameConfig::RacquetList(), [](const auto&) { return true; });
    return next ? next : Grid::PLC->EquippedRacket();
}

const Data::EquipmentItemData& ShoesToShow() {
    const PlayerData& profile = *Grid::PLC->PlayerData;
    if (const auto* better = PlayerDataUtility::GetShoesBetterThanCurrent(profile, /*value*/ 1, /*premiumOnly*/ false))
        return *better;
    const auto* next = NextToUnlock(GameConfig::Shoes(), [&](const Data::EquipmentItemData& shoes) {
        return shoes.Gender == PlayerDataUtility::GetCharacterGender(profile);
    });
    return next ? *next : Grid::PLC->CharacterShoes();
}

/// The cheapest one; none for the member of a club, who plays where the club does.
const Data::LocationInfo* NextCourt() {
    const PlayerData& profile = *Grid::PLC->PlayerData;
    if (PlayerDataUtility::IsClanMember(profile)) return nullptr;

    auto courts = GameConfig::Locations();
    std::erase_if(courts, [&](const auto* court) { return PlayerDataUtility::IsLocationPurchased(profile, *court); });
    const auto cheapest = std::ranges::min_element(courts, {}, [](const auto* court) { return court->Price.Value; });
    return cheapest == courts.end() ? nullptr : *cheapest;
}

const Data::LocationInfo* CourtToShow() {
    const Data::LocationInfo* next = NextCourt();
    return next ? next : GameConfig::GetClub(Grid::PLC->Location());
}

/// None for what the player has in use.
template <class Item> std::optional<Data::Price> PriceOf(const Item& item, const Item* own) {
    if (&item == own) return std::nullopt;
    return PlayerDataUtility::GetActualPrice(*Grid::PLC->PlayerData, item);
}

/// Says from which level on the item is sold, or what it would bring the player today.
template <class Item> void Recommend(const Item& item, const Player::GainInWords& line) {
    if (!IsLocked(item)) return line.SetData(item);

    auto& label = *line.Object().template Get<engine::Text>();
    label.Set(LocalizationManager::Format("player.equipment.fromlevel", item.UnlockRequirements.PlayerLevel));
    label.SetColor(engine::StyleSheet::Colors("white"));
}

}  // namespace

void ThingToOwn::Show(engine::UiSprite picture, std::string name, std::optional<Data::Price> price) const {
    _picture->SetSprite(std::move(picture));
    _nameLabel->Set(std::move(name));
    _price->Object().SetActive(price.has_value());
    if (price) _price->SetPrice(*price);
}

void WaysToSpend::OnEnable() {
    if (!Grid::PLC || !Grid::PLC->PlayerData) return;

    if (const Data::RacketInfo* racket = RacketToShow()) {
        _racket->Show(UISpriteManager::GetRacketIcon(*racket), racket->LocalizedName(),
                      PriceOf(*racket, Grid::PLC->EquippedRacket()));
        Recommend(*racket, *_racketGain);
    }

    const Data::EquipmentItemData& shoes = ShoesToShow();
    _shoes->Show(UISpriteManager::OrErrorSprite(UISpriteManager::GetEquipmentIcon(shoes)), shoes.LocalizedName(),
                 PriceOf(shoes, &Grid::PLC->CharacterShoes()));
    Recommend(shoes, *_shoesGain);

    if (const Data::LocationInfo* court = CourtToShow()) {
        _court->Show(UISpriteManager::GetLocationWideIcon(court->Type), court->LocalizedName(),
                     court == NextCourt() ? std::optional(court->Price) : std::nullopt);
    }
}

void WaysToSpend::OnRacketsClicked() const {
    if (const Data::RacketInfo* racket = RacketToShow()) Player::PlayerWindow::Show(*racket);
}

void WaysToSpend::OnShoesClicked() const {
    Player::PlayerWindow::Show(ShoesToShow());
}

void WaysToSpend::OnCourtsClicked() const {
    const Data::LocationInfo* court = CourtToShow();
    Club::ClubWindow& club = Club::ClubWindow::Show();
    club.LocationTabHeader().Set(true);
    SelectAndShow(club.ClubTab().LocationsListView(), court);
}

}  // namespace UI::Shop
