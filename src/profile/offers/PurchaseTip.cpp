#include "profile/offers/PurchaseTip.h"

#include "data/catalogue/GameConfig.h"
#include "data/rules/PlayerDataUtility.h"

namespace Hints {

namespace {

/// None if it would add nothing to the player's present skills.
const Data::RacketInfo* HelpfulRacket(const PlayerData& profile) {
    const Data::RacketInfo* best = PlayerDataUtility::GetBestRacketToBuy(profile, /*mustBeAbleToPurchase*/ true);
    const Data::RacketInfo* equipped = PlayerDataUtility::GetEquippedRacket(profile);
    const auto gainOf = [&](const Data::RacketInfo& racket) {
        return PlayerDataUtility::GetAggregatedBonuses(profile, racket);
    };
    return best && (!equipped || gainOf(*best) > gainOf(*equipped)) ? best : nullptr;
}

const Data::EquipmentItemData* HelpfulShoes(const PlayerData& profile) {
    const auto* best = PlayerDataUtility::GetShoesBetterThanCurrent(profile, /*value*/ 1, /*premiumOnly*/ false);
    return best && PlayerDataUtility::CanPurchase(profile, *best) ? best : nullptr;
}

/// The dearest that the player can pay for; none for the member of a club, who plays where the club does.
const Data::LocationInfo* BestCourt(const PlayerData& profile) {
    const Data::LocationInfo* best = nullptr;
    for (const Data::LocationInfo* court : GameConfig::Locations()) {
        const bool isForSale =
            !PlayerDataUtility::IsLocationPurchased(profile, *court) && PlayerDataUtility::CanPurchase(profile, *court);
        if (isForSale && (!best || best->Price.Value < court->Price.Value)) best = court;
    }
    return PlayerDataUtility::IsClanMember(profile) ? nullptr : best;
}

}  // namespace

std::optional<PurchaseTip::Thing> PurchaseTip::After(bool wasWon, PlayerData& profile) {
    PurchaseTip tip(wasWon);
    if (!tip.Check(profile, nullptr)) return {};

    tip.Execute(profile);
    return tip._thing;
}

bool PurchaseTip::DoCheck(const PlayerData& profile, const MatchEndEventArgs*) {
    if (_wasWon) {
        if (const auto* court = BestCourt(profile)) _thing = court;
    } else if (const auto* racket = HelpfulRacket(profile)) {
        _thing = racket;
    } else if (const auto* shoes = HelpfulShoes(profile)) {
        _thing = shoes;
    }
    return _thing.has_value();
}

}  // namespace Hints
