#include "ui/menus/shop/SpecialOfferListItem.h"

#include "core/session/Grid.h"
#include "core/text/LocalizationManager.h"
#include "core/util/TimeUtility.h"
#include "data/catalogue/GameConfig.h"
#include "engine/base/Format.h"
#include "engine/base/Utf8.h"
#include "engine/ui/files/LayoutClass.h"
#include "profile/controller/PlayerController.h"

namespace UI::Shop {
namespace {

const engine::LayoutClass<SpecialOfferListItem> specialOfferListItemClass{"SpecialOfferListItem"};

const Data::EquipmentItemData* ClothesFor(Data::Gender gender, const std::vector<std::int32_t>& ids) {
    for (const std::int32_t id : ids) {
        const Data::EquipmentItemData* item = GameConfig::GetClothes(id);
        if (item && item->Gender == gender) return item;
    }
    return ids.empty() ? nullptr : GameConfig::GetClothes(ids.front());
}

void ShowGain(engine::Text& label, std::int32_t amount) {
    label.Object().Parent()->SetActive(amount > 0);
    label.Set(engine::Format("+{0}", amount));
}

}  // namespace

OfferedEquipment::OfferedEquipment(const Data::ProductInfo& product)
    : Racket(product.Rackets.empty() ? nullptr : GameConfig::GetRacket(product.Rackets.front())),
      Clothes(ClothesFor(Grid::PLC->Gender(), product.Clothes)) {}

void SpecialOfferListItem::OnSetData() {
    ShopCardListItem::OnSetData();
    const Data::ProductInfo& product = *Data();
    _face->SetName(engine::Utf8::ToUpper(product.LocalizedName()));
    _priceBackLabel->Set(product.LocalizedPriceString());
    _offDiscountPanel->SetActive(product.Discount != 0);
    _offDiscountLabel->Set(engine::Format("-{0}%", product.Discount));
    ShowGain(*_goldCoinsLabel, product.GoldCoins);
    ShowGain(*_premiumCoinsLabel, product.PremiumCoins);

    _premiumStatusPanel->SetActive(product.PremiumStatusDuration != 0);
    _premiumStatusText->Object().Parent()->SetActive(product.PremiumStatusDuration != 0);
    _premiumStatusText->Set(LocalizationManager::Text(
        product.PremiumStatusDuration == -1 ? "product.goldpremium.desc" : "product.silverpremium.desc"));
    _premiumStatusText->SetColor({product.GradientTop, product.GradientBottom});
    _premiumStatusDurationText->Set(DurationText(product.PremiumStatusDurationMs()));
    _unlimitedGameplayPanel->SetActive(product.UnlimitedGameplayDuration != 0);
    _unlimitedGameplayDurationText->Set(DurationText(product.UnlimitedGameplayDurationMs()));
    _customMatchDurationPanel->SetActive(product.CustomMatchDuration);
    ShowEquipment();
    OnFrame();
}

void SpecialOfferListItem::ShowEquipment() const {
    const OfferedEquipment items(*Data());
    _racketAnimator->Object().SetActive(items.Racket != nullptr);
    _racketView->SetData(items.Racket);
    _shoesAnimator->Object().SetActive(items.Clothes != nullptr);
    _clothesView->SetData(items.Clothes);
}

void SpecialOfferListItem::OnFrame() {
    if (!Datum()) return;

    const std::int64_t left = Data()->ExpirationTime - PlayerController::ServerTime();
    _expirationPanel->SetActive(left > 0);
    _lastChancePanel->SetActive(left <= 0);
    if (left > 0) _expirationLabel->Set(TimeUtility::MillisecondsToString(left));
}

void SpecialOfferListItem::OnRacketClicked() {
    _racketDetails->SetData(*_racketView->Data());
    _racketAnimator->SetTrigger("FlipBack");
}

void SpecialOfferListItem::OnClothesClicked() {
    _shoesDetails->SetData(*_clothesView->Data());
    _shoesAnimator->SetTrigger("FlipBack");
}

}  // namespace UI::Shop
