#include "core/session/Grid.h"
#include "core/util/TimeUtility.h"
#include "data/catalogue/GameConfig.h"
#include "data/catalogue/GameData.h"
#include "profile/controller/PlayerController.h"
#include "ui/framework/settings/UISettings.h"
#include "ui/framework/windows/UIManager.h"
#include "ui/framework/windows/WindowSample.h"
#include "ui/menus/notifications/MenuSamples.h"
#include "ui/menus/offers/DiscountNotificationWindow.h"
#include "ui/menus/offers/ProductOfferWindows.h"
#include "ui/menus/offers/RateWindows.h"
#include "ui/menus/offers/SpecialOfferNotificationWindow.h"
#include "ui/menus/offers/TryNewRacketWindow.h"
#include "ui/menus/shop/ShopWindow.h"

// Sample data of the shop and its offers, for a player without a server.
namespace UI::Notifications::Samples {
namespace {

using namespace ::Data::Notifications;

constexpr std::int64_t Day = TimeUtility::DayLength;

const ::Data::ProductInfo* Product(std::string_view id) {
    return Grid::Data().FindProduct(id);
}

/// The shop with every special offer, a deal on a pack of coins, and two memberships that are running.
void ShowShop(const ::Data::ProductInfo* selected) {
    const std::int64_t now = TimeUtility::UnixTimeStampNow();
    PlayerData& profile = LogIn();
    profile.Hints.IAPDiscounts.Add({.ProductId = "600coins", .GoldCoins = 900, .ExpirationTime = now + Day});
    profile.Hints.NewProducts.insert("skillpoints50");
    profile.Currency.PremiumStatusExpirationTime = now + 3 * Day;
    profile.Currency.PremiumStatusId = "bronzepremium";
    profile.Currency.UnlimitedGameplayEndTime = now + Day;
    for (::Data::ProductInfo& product : Grid::Data().Products) {
        if (product.Category == ::Data::ProductCategory::SpecialOffer) product.ExpirationTime = now + Day / 2;
    }
    Shop::ShopWindow::Show(selected);
}

template <class Window, class Record>
Window& Offer(const std::shared_ptr<Record>& record = std::make_shared<Record>()) {
    LogIn();
    return Window::Show(record);
}

void ShowDiscounts() {
    LogIn(20);
    const std::int64_t end = TimeUtility::UnixTimeStampNow() + Day;
    const auto record = std::make_shared<DiscountsNotification>();
    record->WinsCount = 50;
    record->Discounts = {{.RacketId = 8, .GoldCoins = 210, .ExpirationTime = end},
                         {.ClothesId = 103, .PremiumCoins = 9, .ExpirationTime = end}};
    DiscountNotificationWindow::Show(record);
}

void ShowDeals() {
    const std::int64_t end = TimeUtility::UnixTimeStampNow() + Day;
    PlayerData& profile = LogIn();
    profile.Hints.IAPDiscounts.Add({.ProductId = "600coins", .GoldCoins = 900, .ExpirationTime = end});
    profile.Hints.IAPPrices.Add({.ProductId = "silverpremium", .PremiumCoins = 60, .ExpirationTime = end});
    const auto record = std::make_shared<IAPOfferNotification>();
    record->Products = {Product("600coins"), Product("silverpremium")};
    IAPOfferWindow::Show(record);
}

void ShowSpecialOffer(std::string_view productId) {
    LogIn(12);
    const auto record = std::make_shared<SpecialOfferNotification>();
    record->ProductId = productId;
    SpecialOfferNotificationWindow::TryShow(record);
}

void ShowHint(bool& isForced, const std::string& sample) {
    LogIn();
    isForced = true;
    WindowSample::All().at(sample)();
}

const WindowSample samples[] = {
    {"ShopWindow", [] { ShowShop(Product("premiumcoins25")); }},
    {"ShopWindow/membership", [] { ShowShop(Product("bronzepremium")); }},
    {"ShopWindow/offer", [] { ShowShop(Product("specialelitepack1")); }},
    {"ShopWindow/season", [] { ShowShop(Product("specialunlimitedpack")); }},
    {"ShopWindow/free",
     [] {
         ShowShop(nullptr);
         Press(*UIManager::GetOpenedWindow("ShopWindow"), "_adsTabHeader");
     }},
    {"DiscountNotificationWindow", ShowDiscounts},
    {"IAPOfferWindow", ShowDeals},
    {"SpecialOfferNotificationWindow", [] { ShowSpecialOffer("specialelitepack1"); }},
    {"SpecialOfferNotificationWindow/season", [] { ShowSpecialOffer("specialunlimitedpack"); }},
    {"PremiumMembershipOfferWindow", [] { Offer<PremiumMembershipOfferWindow, PremiumMembershipOffer>(); }},
    {"UnlimitedGameplayOfferWindow", [] { Offer<UnlimitedGameplayOfferWindow, UnlimitedGameplayOffer>(); }},
    {"CustomMatchDurationOfferWindow", [] { Offer<CustomMatchDurationOfferWindow, CustomMatchDurationOffer>(); }},
    {"RateNotificationWindow", [] { Offer<RateNotificationWindow, RateNotification>(); }},
    {"RateNotificationWindow/liked", [] { Offer<RateNotificationWindow, RateNotification>().OnLikeClicked(); }},
    {"RateNotificationWindow/feedback", [] { Offer<RateNotificationWindow, RateNotification>().OnDislikeClicked(); }},
    {"TryNewRacketWindow",
     [] {
         LogIn().PlayerCharacterParams.Racquet = GameConfig::RacquetList().front().ID;
         TryNewRacketWindow::Show(*GameConfig::GetRacket(8), [] {});
     }},
    {"QuickMatchWindow/no-energy",
     [] { ShowHint(UISettings::ForceQuickMatchUnlimitedGameplayHint, "QuickMatchWindow"); }},
    {"LeagueUI/no-energy", [] { ShowHint(UISettings::ForceLeagueUnlimitedGameplayHint, "LeagueUI"); }},
    {"ClubWindow/expand", [] { ShowHint(UISettings::ForceExpandClanHint, "ClubWindow/leader"); }},
};

}  // namespace
}  // namespace UI::Notifications::Samples
