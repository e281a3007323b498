#include "profile/offers/PurchaseTip.h"

#include "data/catalogue/GameConfig.h"
#include "data/rules/PlayerDataUtility.h"

namespace Hints {

namespace {

const Data::EquipmentItemData* HelpfulShoes(const PlayerData& profile) {
    const auto* best = PlayerDataUtility::GetShoesBetterThanCurrent(profile, /*value*/ 1, /*premiumOnly*/ false);
    return best && PlayerDataUtility::CanPurchase(profile, *best) ? best : nullptr;
}

/// The dearest that the player can pay for, or else the cheapest, to save for. None for the member of a club, who plays
/// where the club does.
const Data::LocationInfo* DesirableCourt(const PlayerData& profile) {
    if (PlayerDataUtility::IsClanMember(profile)) return nullptr;

    std::vector<const Data::LocationInfo*> courts = GameConfig::Locations();
    std::erase_if(courts, [&](const auto* court) { return PlayerDataUtility::IsLocationPurchased(profile, *court); });
    std::ranges::sort(courts, {}, [](const auto* court) { return court->Price.Value; });
    const auto isAffordable = [&](const auto* court) { return PlayerDataUtility::CanPurchase(profile, *court); };
    const auto dear = std::ranges::partition_point(courts, isAffordable);
    if (dear != courts.begin()) return dear[-1];
    return courts.empty() ? nullptr : courts.front();
}

}  // namespace

std::optional<PurchaseTip::Thing> PurchaseTip::After(bool wasWon, PlayerData& profile) {
    PurchaseTip tip(wasWon);
    return tip.TryExecute(profile) ? tip._thing : std::nullopt;
}

bool PurchaseTip::DoCheck(const PlayerData& profile, const MatchEndEventArgs*) {
    if (_wasWon) {
        if (const auto* court = DesirableCourt(profile)) _thing = court;
    } else if (const auto* racket = PlayerDataUtility::GetMostHelpfulRacketToBuy(profile)) {
        _thing = racket;
    } else if (const auto* shoes = HelpfulShoes(profile)) {
        _thing = shoes;
    }
    return _thing.has_value();
}

}  // namespace Hints
