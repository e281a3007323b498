#pragma once

#include "data/items/EquipmentItemData.h"
#include "data/items/RacketInfo.h"
#include "data/rules/DiscountTerms.h"
#include "profile/notifications/OfferNotifications.h"
#include "profile/offers/AbstractHintRule.h"

namespace Hints {

/// Makes an offer on these terms that is valid for one day.
std::shared_ptr<Data::Notifications::DiscountNotification> OfferDiscount(const DiscountTerms& terms,
                                                                         const Data::RacketInfo& racket);
std::shared_ptr<Data::Notifications::DiscountNotification> OfferDiscount(const DiscountTerms& terms,
                                                                         const Data::EquipmentItemData& shoes);

/// Lowers the price of a premium item that the player could have bought for some time but has not.
template <class Item> class ItemDiscount : public AbstractHintRule {
protected:
    struct Tier {
        DiscountTerms Terms;
        std::int32_t MinMatchesSinceUnlock;
    };
    static constexpr Tier Best{BestItemDiscount, 10};
    static constexpr Tier SecondBest{SecondBestItemDiscount, 20};

    ItemDiscount(std::string id, Tier tier, std::string_view noItemReport)
        : AbstractHintRule(std::move(id), {.MinMatchesToPlay = 75, .MinLeagueMatches = 1, .CooldownMatches = 50}),
          _tier(tier),
          _noItemReport(noItemReport) {}

    /// None if no item qualifies.
    virtual const Item* FindItem(const PlayerData& profile) const = 0;

private:
    bool DoCheck(const PlayerData& profile, const MatchEndEventArgs* match) override;
    void DoExecute(PlayerData& profile) override;

    const Tier _tier;
    const std::string_view _noItemReport;
};

extern template class ItemDiscount<Data::RacketInfo>;
extern template class ItemDiscount<Data::EquipmentItemData>;

struct BestPremiumRacketDiscount : ItemDiscount<Data::RacketInfo> {
    BestPremiumRacketDiscount() : ItemDiscount("BestRacket", Best, "best racket is null when offer discount") {}
    const Data::RacketInfo* FindItem(const PlayerData& profile) const override;
};

struct BestPremiumShoesDiscount : ItemDiscount<Data::EquipmentItemData> {
    BestPremiumShoesDiscount() : ItemDiscount("BestShoes", Best, "Best shoes is null when offer discount") {}
    const Data::EquipmentItemData* FindItem(const PlayerData& profile) const override;
};

struct SecondPremiumRacketDiscount : ItemDiscount<Data::RacketInfo> {
    SecondPremiumRacketDiscount()
        : ItemDiscount("SecondRacket", SecondBest, "best racket is null when offer discount") {}
    const Data::RacketInfo* FindItem(const PlayerData& profile) const override;
};

struct SecondPremiumShoesDiscount : ItemDiscount<Data::EquipmentItemData> {
    SecondPremiumShoesDiscount()
        : ItemDiscount("SecondShoes", SecondBest, "Second best shoes is null when offer discount") {}
    const Data::EquipmentItemData* FindItem(const PlayerData& profile) const override;
};

}  // namespace Hints
