#include "profile/offers/NonBuyingUsersDiscount.h"

#include "core/session/Grid.h"
#include "core/util/TimeUtility.h"
#include "data/catalogue/ProductInfo.h"
#include "data/rules/EquipmentChoice.h"
#include "match/referee/JudgeEventArgs.h"
#include "profile/controller/PlayerController.h"
#include "profile/notifications/NotificationManager.h"
#include "profile/offers/ItemDiscounts.h"

namespace Hints {

namespace {

constexpr std::int32_t WinsBetweenTries = 50;
constexpr std::int32_t MinSkillLevelsGained = 20;
/// An offer is made only if the player lacks more premium coins than this for the lower price.
constexpr std::int32_t MinShortfall = 25;
constexpr std::array<std::string_view, 4> CheapProducts{"100coins", "premiumcoins25", "bronzepremium", "unlimitedweek"};

bool HadAnOfferWithinADay(const PlayerData& profile) {
    const auto isRecent = [now = PlayerController::ServerTime()](std::int64_t end) {
        return end + TimeUtility::DayLength > now;
    };
    return std::ranges::any_of(profile.Hints.Discounts, isRecent, &Data::DiscountInfo::ExpirationTime) ||
           std::ranges::any_of(profile.SpecialOffers, isRecent, &Data::SpecialOfferInfo::ExpirationTimestamp);
}

void WaitForMatches(std::int32_t forQuarterPrice, std::int32_t forHalfPrice) {
    const std::int32_t matches = Grid::PLC->PlayerData->Statistics.MatchesPlayed();
    Grid::PLC->Hints().MatchesCountToOfferDiscount75 = matches + forQuarterPrice;
    Grid::PLC->Hints().MatchesCountToOfferDiscount50 = matches + forHalfPrice;
    Grid::PLC->SaveChangedHints();
}

}  // namespace

bool NonBuyingUsersDiscount::TryOfferDiscount(const MatchEndEventArgs* args) {
    const PlayerData& profile = *Grid::PLC->PlayerData;
    const std::int32_t wins = profile.Statistics.MatchesWon();
    if (!args || args->WinnerSide != PlayerCourtSides::BottomPlayer || wins % WinsBetweenTries != 0) return false;

    const auto* racket =
        PlayerDataUtility::GetRacketBetterThanCurrent(profile, MinSkillLevelsGained, /*premiumOnly*/ true);
    const auto* shoes =
        PlayerDataUtility::GetShoesBetterThanCurrent(profile, MinSkillLevelsGained, /*premiumOnly*/ true);
    if ((!racket && !shoes) || HadAnOfferWithinADay(profile)) return false;

    const auto tryOffer = [&](const DiscountTerms& terms, std::int32_t minMatches, std::int32_t nextMatches) {
        const auto isOutOfReach = [&](const Data::Equipment* item) {
            return !item || profile.Currency.PremiumCoins + MinShortfall < terms.PriceOf(*item);
        };
        if (profile.Statistics.MatchesPlayed() < std::max(minMatches, nextMatches) || !isOutOfReach(racket) ||
            !isOutOfReach(shoes))
            return false;

        WaitForMatches(MatchesBetweenDiscounts, MatchesBetweenDiscounts);
        std::vector<NotificationPtr> offers;
        for (const auto& discount :
             {racket ? OfferDiscount(terms, *racket) : nullptr, shoes ? OfferDiscount(terms, *shoes) : nullptr}) {
            if (!discount) continue;
            discount->WinsCount = wins;
            offers.push_back(discount);
        }
        NotificationManager::AddCustomNotificatons(offers, /*riseEvent*/ true);
        return true;
    };
    return tryOffer(QuarterPriceDiscount, MinMatchesToOfferDiscount75, profile.Hints.MatchesCountToOfferDiscount75) ||
           tryOffer(HalfPriceDiscount, MinMatchesToOfferDiscount50, profile.Hints.MatchesCountToOfferDiscount50);
}

void NonBuyingUsersDiscount::OnProductPurchased(const Data::ProductInfo& product) {
    const Data::HintsData& hints = Grid::PLC->Hints();
    const std::int32_t matches = Grid::PLC->PlayerData->Statistics.MatchesPlayed();
    const bool isFarOff = hints.MatchesCountToOfferDiscount75 >= matches + MatchesAfterInAppPurchase75 &&
                          hints.MatchesCountToOfferDiscount50 >= matches + MatchesAfterInAppPurchase50;
    if (isFarOff || std::ranges::count(CheapProducts, product.Id) > 0) return;

    WaitForMatches(MatchesAfterInAppPurchase75, MatchesAfterInAppPurchase50);
}

}  // namespace Hints
