#include "ui/menus/shop/WaysToSpend.h"

#include "core/session/Grid.h"
#include "data/catalogue/GameConfig.h"
#include "data/catalogue/LocationInfo.h"
#include "data/rules/Clans.h"
#include "data/rules/Discounts.h"
#include "data/rules/EquipmentChoice.h"
#include "data/rules/Ownership.h"
#include "engine/ui/files/LayoutClass.h"
#include "profile/controller/PlayerController.h"
#include "ui/competition/clan/ClubWindow.h"
#include "ui/framework/widgets/UISpriteManager.h"
#include "ui/player/style/StyleTabPage.h"
#include "ui/player/window/PlayerWindow.h"

namespace UI::Shop {
namespace {

const engine::LayoutClass<ThingToOwn> thingToOwnClass{"ThingToOwn"};
const engine::LayoutClass<WaysToSpend> waysToSpendClass{"WaysToSpend"};

/// The one that would help most today, if possible for the coins that the player has.
const Data::RacketInfo* NextRacket() {
    const PlayerData& profile = *Grid::PLC->PlayerData;
    const Data::RacketInfo* affordable = PlayerDataUtility::GetMostHelpfulRacketToBuy(profile);
    return affordable ? affordable
                      : PlayerDataUtility::GetRacketBetterThanCurrent(profile, /*value*/ 1, /*premiumOnly*/ false);
}

const Data::EquipmentItemData* NextShoes() {
    return PlayerDataUtility::GetShoesBetterThanCurrent(*Grid::PLC->PlayerData, /*value*/ 1, /*premiumOnly*/ false);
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

template <class Item> std::optional<Data::Price> PriceOf(const Item* item) {
    if (!item) return std::nullopt;
    return PlayerDataUtility::GetActualPrice(*Grid::PLC->PlayerData, *item);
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

    const Data::RacketInfo* racket = NextRacket();
    if (const Data::RacketInfo* shown = racket ? racket : Grid::PLC->EquippedRacket()) {
        _racket->Show(UISpriteManager::GetRacketIcon(*shown), shown->LocalizedName(), PriceOf(racket));
        _racketGain->SetData(*shown);
    }

    const Data::EquipmentItemData* shoes = NextShoes();
    const Data::EquipmentItemData& shownShoes = shoes ? *shoes : Grid::PLC->CharacterShoes();
    _shoes->Show(UISpriteManager::OrErrorSprite(UISpriteManager::GetEquipmentIcon(shownShoes)),
                 shownShoes.LocalizedName(), PriceOf(shoes));
    _shoesGain->SetData(shownShoes);

    const Data::LocationInfo* court = NextCourt();
    if (const Data::LocationInfo* shown = court ? court : GameConfig::GetClub(Grid::PLC->Location())) {
        _court->Show(UISpriteManager::GetLocationWideIcon(shown->Type), shown->LocalizedName(),
                     court ? std::optional(court->Price) : std::nullopt);
    }
}

void WaysToSpend::OnRacketsClicked() const {
    if (const Data::RacketInfo* racket = NextRacket()) {
        Player::PlayerWindow::Show(*racket);
    } else {
        Player::PlayerWindow::Show().EquipmentTabHeader().Set(true);
    }
}

void WaysToSpend::OnShoesClicked() const {
    if (const Data::EquipmentItemData* shoes = NextShoes()) {
        Player::PlayerWindow::Show(*shoes);
    } else {
        auto& window = Player::PlayerWindow::Show();
        window.StyleTabHeader().Set(true);
        window.StyleTab().ShoesTabHeader().Set(true);
    }
}

void WaysToSpend::OnCourtsClicked() const {
    Club::ClubWindow::Show().LocationTabHeader().Set(true);
}

}  // namespace UI::Shop
