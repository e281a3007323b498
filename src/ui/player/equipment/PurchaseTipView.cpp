#include "ui/player/equipment/PurchaseTipView.h"

#include "core/session/Grid.h"
#include "core/text/LocalizationManager.h"
#include "data/rules/Discounts.h"
#include "engine/ui/files/LayoutClass.h"
#include "match/referee/Judge.h"
#include "match/referee/statistics/MatchStatisticsData.h"
#include "profile/controller/PlayerController.h"
#include "ui/framework/texts/Figures.h"
#include "ui/framework/widgets/UISpriteManager.h"
#include "ui/player/equipment/EquipmentBonusComparisonData.h"
#include "ui/player/window/PlayerWindow.h"

namespace UI::Player {
namespace {

const engine::LayoutClass<PurchaseTipView> purchaseTipViewClass{"PurchaseTipView"};

/// The skill that gains most at the player's present level, and how much.
template <class Item> std::string GreatestGain(const Item& equipped, const Item& item) {
    std::int32_t greatest = 0;
    std::string text;
    for (const Data::UserParametrInfo& skill : Data::UserParametrInfo::UserVisualParams()) {
        EquipmentBonusComparisonData comparison{.Skill = &skill};
        comparison.SetData(*Grid::PLC->PlayerData, equipped, item);
        const std::int32_t gain = comparison.EquipmentFinalBonus - comparison.CurrentFinalBonus;
        if (gain <= greatest) continue;
        greatest = gain;
        text = skill.LocalizedName() + " +" + Figures::Percent(gain);
    }
    return text;
}

}  // namespace

void PurchaseTipView::OfferAfterMatch() const {
    const Judge* judge = Grid::JDG;
    if (!judge || !judge->MatchStatistics() || !Grid::PLC->PlayerData) return;

    const bool wasWon = judge->MatchStatistics()->WinSide() == PlayerCourtSides::BottomPlayer;
    if (const auto thing = Hints::PurchaseTip::After(wasWon, *Grid::PLC->PlayerData)) Show(*thing);
}

void PurchaseTipView::Show(const Hints::PurchaseTip::Thing& thing) const {
    std::visit([this](const auto* it) { Fill(it); }, thing);
    _body->SetActive(true);
}

void PurchaseTipView::Fill(const Data::RacketInfo* racket) const {
    PlayerWindow::OfferedRacket = racket;
    const Data::RacketInfo* equipped = Grid::PLC->EquippedRacket();
    FillGear(*racket, UISpriteManager::GetRacketIcon(*racket), GreatestGain(equipped ? *equipped : *racket, *racket));
    _price->SetPrice(PlayerDataUtility::GetActualPrice(*Grid::PLC->PlayerData, *racket));
    SetPlace("mainmenu.player", "player.tab.equipment");
}

void PurchaseTipView::Fill(const Data::EquipmentItemData* shoes) const {
    PlayerWindow::OfferedShoes = shoes;
    FillGear(*shoes, UISpriteManager::OrErrorSprite(UISpriteManager::GetEquipmentIcon(*shoes)),
             GreatestGain(Grid::PLC->CharacterShoes(), *shoes));
    _price->SetPrice(PlayerDataUtility::GetActualPrice(*Grid::PLC->PlayerData, *shoes));
    SetPlace("mainmenu.player", "player.tab.style");
}

void PurchaseTipView::Fill(const Data::LocationInfo* court) const {
    _itemImage->Object().SetActive(false);
    _courtImage->Object().SetActive(true);
    _courtImage->SetSprite(UISpriteManager::GetLocationIcon(court->Type));
    _titleLabel->Set(LocalizationManager::Text("player.equipment.tip.court"));
    _nameLabel->Set(court->LocalizedName());
    _gainLabel->Object().SetActive(false);
    _price->SetPrice(court->Price);
    SetPlace("mainmenu.club", "club.tab.location");
}

void PurchaseTipView::FillGear(const Data::Equipment& item, engine::UiSprite picture, std::string gain) const {
    _courtImage->Object().SetActive(false);
    _itemImage->Object().SetActive(true);
    _itemImage->SetSprite(std::move(picture));
    _titleLabel->Set(LocalizationManager::Text("player.equipment.tip.gear"));
    _nameLabel->Set(item.LocalizedName());
    _gainLabel->Object().SetActive(!gain.empty());
    _gainLabel->Set(std::move(gain));
}

/// Where it can be bought: an entry of the main menu, and the tab of its window.
void PurchaseTipView::SetPlace(std::string_view menuKey, std::string_view tabKey) const {
    _placeLabel->Set(LocalizationManager::Text(menuKey) + " › " + LocalizationManager::Text(tabKey));
}

}  // namespace UI::Player
