#include "profile/offers/ItemDiscounts.h"

#include "core/runtime/IBugReportService.h"
#include "core/session/Grid.h"
#include "core/util/TimeUtility.h"
#include "data/catalogue/GameConfig.h"
#include "data/rules/PlayerDataUtility.h"
#include "profile/controller/PlayerController.h"
#include "profile/notifications/NotificationManager.h"

namespace Hints {

namespace {

constexpr std::int32_t MatchesBetweenItemDiscounts = 10;
/// How much better an item must be than the best one that the player owns.
constexpr std::int32_t ClearlyBetter = 20;

std::shared_ptr<Data::Notifications::DiscountNotification> MakeDiscount(const DiscountTerms& terms,
                                                                        const Data::Equipment& item) {
    const auto discount = std::make_shared<Data::Notifications::DiscountNotification>();
    discount->Data.DiscountId = terms.DiscountId;
    discount->Data.PremiumCoins = terms.PriceOf(item);
    discount->Data.ExpirationTime = PlayerController::ServerTime() + TimeUtility::DayLength;
    return discount;
}

bool IsUnlockedPremium(const PlayerData& profile, const Data::Equipment& item) {
    return item.Price.Currency == Data::CurrencyType::PremiumCoins && item.UnlockRequirements.Check(profile);
}

/// The best item so far in a walk through the catalogue, and the one that was best before it.
template <class Item> struct Leaders {
    const Item* Best = nullptr;
    const Item* RunnerUp = nullptr;

    void Lead(const Item& item) { RunnerUp = std::exchange(Best, &item); }
};

/// `bar` is the lowest estimation that counts. Each next leader must be better than the last one by at least `step`.
Leaders<Data::EquipmentItemData> RankPremiumShoes(const PlayerData& profile, std::int32_t bar, std::int32_t step) {
    using namespace PlayerDataUtility;
    const auto male = GetPurchasedShoes(profile, Data::Gender::Male),
               female = GetPurchasedShoes(profile, Data::Gender::Female);

    Leaders<Data::EquipmentItemData> leaders;
    for (const Data::EquipmentItemData& shoes : GameConfig::Shoes()) {
        if (!IsUnlockedPremium(profile, shoes) || IsClothesPurchased(profile, shoes) ||
            shoes.Gender != GetCharacterGender(profile))
            continue;
        if (!shoes.IsActualClothes(male) || !shoes.IsActualClothes(female) || EstimateClothes(shoes) < bar) continue;

        leaders.Lead(shoes);
        bar = EstimateClothes(shoes) + step;
    }
    return leaders;
}

}  // namespace

std::shared_ptr<Data::Notifications::DiscountNotification> OfferDiscount(const DiscountTerms& terms,
                                                                         const Data::RacketInfo& racket) {
    const auto discount = MakeDiscount(terms, racket);
    discount->Data.RacketId = racket.ID;
    return discount;
}

std::shared_ptr<Data::Notifications::DiscountNotification> OfferDiscount(const DiscountTerms& terms,
                                                                         const Data::EquipmentItemData& shoes) {
    const auto discount = MakeDiscount(terms, shoes);
    discount->Data.ClothesId = shoes.Id;
    return discount;
}

template <class Item> bool ItemDiscount<Item>::DoCheck(const PlayerData& profile, const MatchEndEventArgs*) {
    if (!IsFreeToPlay(profile) || profile.Statistics.MatchesPlayed() < profile.Hints.MatchesToNextDiscount)
        return false;

    const Item* item = FindItem(profile);
    return item && PlayerDataUtility::GetMatchesSinceLevelUp(profile, item->UnlockRequirements.PlayerLevel) >=
                       _tier.MinMatchesSinceUnlock;
}

template <class Item> void ItemDiscount<Item>::DoExecute(PlayerData& profile) {
    const Item* item = FindItem(profile);
    if (!item) {
        Grid::BugReporter->SendAutoReport(_noItemReport);
        return;
    }

    NotificationManager::AddCustomNotificaton(OfferDiscount(_tier.Terms, *item), /*riseEvent*/ true);
    profile.Hints.MatchesToNextDiscount = profile.Statistics.MatchesPlayed() + MatchesBetweenItemDiscounts;
    profile.Hints.IsDirty = true;
}

template class ItemDiscount<Data::RacketInfo>;
template class ItemDiscount<Data::EquipmentItemData>;

const Data::RacketInfo* BestPremiumRacketDiscount::FindItem(const PlayerData& profile) const {
    return PlayerDataUtility::FindBestPremiumRacket(profile);
}

const Data::EquipmentItemData* BestPremiumShoesDiscount::FindItem(const PlayerData& profile) const {
    return RankPremiumShoes(profile, PlayerDataUtility::GetBestOwnedShoesEstimation(profile) + ClearlyBetter,
                            /*step*/ 0)
        .Best;
}

const Data::RacketInfo* SecondPremiumRacketDiscount::FindItem(const PlayerData& profile) const {
    using namespace PlayerDataUtility;
    const auto owned = GetPurchasedRackets(profile);
    std::int32_t bar = GetBestOwnedRacketEstimation(profile) + ClearlyBetter;

    Leaders<Data::RacketInfo> leaders;
    for (const Data::RacketInfo& racket : GameConfig::RacquetList()) {
        if (!IsUnlockedPremium(profile, racket) || IsRacketPurchased(profile, racket)) continue;
        if (!racket.IsActualRacket(owned) || EstimateRacket(racket) < bar) continue;

        leaders.Lead(racket);
        bar = EstimateRacket(racket);
    }
    return leaders.RunnerUp;
}

const Data::EquipmentItemData* SecondPremiumShoesDiscount::FindItem(const PlayerData& profile) const {
    return RankPremiumShoes(profile, PlayerDataUtility::GetBestOwnedShoesEstimation(profile) + 1, /*step*/ 1).RunnerUp;
}

}  // namespace Hints
