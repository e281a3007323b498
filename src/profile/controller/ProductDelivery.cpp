#include "profile/controller/ProductDelivery.h"

#include "core/session/Grid.h"
#include "data/catalogue/ProductInfo.h"
#include "data/rules/PlayerDataUtility.h"
#include "match/character/model/Character.h"
#include "match/character/model/CharacterBody.h"
#include "match/referee/CharactersManager.h"
#include "profile/controller/PlayerController.h"
#include "services/analytics/AnalyticsHelper.h"
#include "services/analytics/FacebookUtility.h"

void ProductDelivery::Unmark(const auto& item) {
    PlayerData& profile = *_controller.PlayerData;
    _wasAnyMarkRemoved |= PlayerDataUtility::RemoveNewMark(profile, item);
    if (const Data::DiscountInfo* discount = PlayerDataUtility::GetDiscount(profile, item))
        _wasAnyMarkRemoved |= PlayerDataUtility::RemoveNewMark(profile, *discount);
}

void ProductDelivery::Deliver(const Data::ProductInfo& product, std::int64_t now) {
    PlayerData& profile = *_controller.PlayerData;
    const ProductGrant grant = PlayerDataUtility::AcceptPurchasedProduct(profile, product, now);
    Announce(product, grant.Amounts);
    HandOverRackets(grant);
    HandOverClothes(grant);

    FacebookUtility::LogPurchase(product);
    Utilities::AnalyticsHelper::AcquireCredits("Purchase", grant.Amounts.Coins, Data::CurrencyType::Coins);
    Utilities::AnalyticsHelper::AcquireCredits("Purchase", product.PremiumCoins, Data::CurrencyType::PremiumCoins);

    if (product.Category == Data::ProductCategory::SpecialOffer) _controller.RemoveSpecialOffer(product);

    _wasAnyMarkRemoved |= PlayerDataUtility::RemoveNewMark(profile, product);
    _wasAnyMarkRemoved |= PlayerDataUtility::RemoveAllIrrelevantNewMarks(profile);
    if (!_wasAnyMarkRemoved) return;

    _controller.SaveHintsData();
    _controller.OnNewMarkRemoved();
}

void ProductDelivery::Announce(const Data::ProductInfo& product, const Data::RewardData& amounts) {
    const std::int32_t oldLevel = _controller.PlayerLevel();
    _controller.PlayerData->RecalculateLevel();
    if (amounts.SkillPoints > 0) _controller.OnAvailableSkillPointsChanged(_controller.AvailableSkillPoints());
    _controller.OnLevelChanged(oldLevel, _controller.PlayerLevel());

    if (amounts.PremiumCoins > 0) _controller.OnPremiumCoinsCountChanged();
    if (amounts.Coins > 0) _controller.OnGoldCoinsCountChanged();
    if (product.Energy > 0) _controller.OnEnergyChanged(_controller.PlayerData->Currency.Energy);
}

void ProductDelivery::HandOverRackets(const ProductGrant& grant) {
    bool isEquipped = false;
    for (const Data::RacketInfo* racket : grant.Rackets) {
        Unmark(*racket);
        _controller.OnRacketPurchased(*racket);

        const Data::RacketInfo* inUse = _controller.EquippedRacket();
        if (isEquipped || (inUse && !racket->CanBeBetterThan(*inUse))) continue;
        _controller.EquipRacket(*racket);
        isEquipped = true;
    }
}

void ProductDelivery::HandOverClothes(const ProductGrant& grant) {
    bool isEquipped = false;
    for (const Data::EquipmentItemData* item : grant.Clothes) {
        Unmark(*item);

        const bool fits = item->Type == EquipmentType::Shoes && item->Gender == _controller.Gender();
        if (isEquipped || !fits || !item->CanBeBetterThan(_controller.CharacterShoes())) continue;
        PutOnShoes(*item);
        isEquipped = true;
    }
}

void ProductDelivery::ShowOnCharacter(const Data::EquipmentItemData& item) {
    Character* character = Grid::CHM->PlayerCharacter();
    if (!character) return;

    const bool wasCombined = character->Body()->IsBodyCombined;
    if (wasCombined) character->SplitBody();
    character->Body()->TakeClothingItem(item);
    character->ReloadClothingColors(item);
    if (wasCombined) character->CombineBody();
}

void ProductDelivery::PutOnShoes(const Data::EquipmentItemData& shoes) {
    ShowOnCharacter(shoes);
    _controller.SetClothesAsync(*_controller.CharacterTopClothes(),
                                PlayerDataUtility::GetEquippedBottomClothes(*_controller.PlayerData), &shoes);
}
