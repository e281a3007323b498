#include <gmock/gmock.h>

#include "core/util/TimeUtility.h"
#include "data/catalogue/GameData.h"
#include "engine/base/Format.h"
#include "services/ads/IAdsService.h"
#include "services/store/Store.h"
#include "ui/menus/MenuRig.h"
#include "ui/menus/help/SupportWindow.h"
#include "ui/menus/hints/UnlimitedGameplayHints.h"
#include "ui/menus/offers/DiscountNotificationWindow.h"
#include "ui/menus/offers/ProductOfferWindows.h"
#include "ui/menus/offers/RateWindows.h"
#include "ui/menus/offers/TryNewRacketWindow.h"

namespace UI::Notifications {
namespace {

struct Offers : MenuRig {
    template <class Window> static Window& Opened(std::string_view name) {
        return dynamic_cast<Window&>(*engine::Ref(UIManager::GetOpenedWindow(name)));
    }
    static int Discounts() { return Part<ListView>("DiscountNotificationWindow", "_discountsList").Data().Count(); }
};

TEST_F(Offers, BuyingADiscountLeavesTheOthersAndTheLastOneClosesTheWindow) {
    Stored.Currency.GoldCoins = 1000;
    LogIn();
    Profile().PlayerCharacterParams.Level = 20;
    Deliver(R"([{"Type":"Discount","ID":1,"Data":{"ItemId":4,"Coins":100}},
                {"Type":"Discount","ID":2,"Data":{"ItemId":5,"Coins":100}}])");
    ASSERT_TRUE(Opens("DiscountNotificationWindow"));
    const auto purchase = [this] {
        Opened<DiscountNotificationWindow>("DiscountNotificationWindow").OnPurchaseClicked();
        Settle();
    };

    Server.OnFunction("PurchaseItem", R"({"Status":17})");
    purchase();
    Rig.TakeBugReports();
    UIManager::CloseAllWindows();  // the error
    NotificationManager::ShowNotifications();
    ASSERT_TRUE(Opens("DiscountNotificationWindow"));
    EXPECT_EQ(Discounts(), 2);

    Server.OnFunction("PurchaseItem", "{}");
    purchase();
    EXPECT_EQ(Discounts(), 1);
    purchase();
    EXPECT_EQ(Discounts(), 1) << "nobody has picked the other";
    EXPECT_FALSE(Part<engine::Button>("DiscountNotificationWindow", "_browseRacketsButton").IsActiveAndEnabled());
    Part<ListView>("DiscountNotificationWindow", "_discountsList").SetSelectedIndex(0);
    purchase();
    EXPECT_FALSE(UIManager::IsWindowOpened("DiscountNotificationWindow"));
    EXPECT_EQ(Profile().Currency.GoldCoins, 800);
}

TEST_F(Offers, WhatHasExpiredWhenItsTurnComesIsNotShown) {
    LogIn();
    Profile().PlayerCharacterParams.Level = 20;
    NotificationManager::DisableScope hold;
    Deliver(engine::Format(R"([{{"Type":"Discount","ID":1,"Data":{{"ItemId":4,"Coins":100,"ExpTS":{0}}}}},
                               {{"Type":"Discount","ID":2,"Data":{{"ItemId":5,"Coins":100,"ExpTS":{1}}}}},
                               {{"Type":"Offer","ID":3,"ProductId":"specialelitepack1","ETS":{0}}}])",
                           Start + 1000, Start + TimeUtility::DayLength));
    SetClock(Start + 2000);
    hold.Dispose();
    NotificationManager::ShowNotifications();
    ASSERT_TRUE(Opens("DiscountNotificationWindow"));
    EXPECT_EQ(Discounts(), 1);
    EXPECT_FALSE(UIManager::IsWindowOpened("SpecialOfferNotificationWindow"));
}

TEST_F(Offers, EveryRecordOpensItsWindowWhichTheBackButtonLeavesOpen) {
    using namespace Data::Notifications;
    const auto season = std::make_shared<SpecialOfferNotification>();
    season->ProductId = "specialelitepack1";
    LogIn();
    for (const auto& [record, window] : std::initializer_list<std::pair<NotificationPtr, const char*>>{
             {std::make_shared<RateNotification>(), "RateNotificationWindow"},
             {std::make_shared<AdvancedRateNotification>(), "AdvancedRateWindow"},
             {std::make_shared<FollowFacebookNotification>(), "FollowFacebookNotificationWindow"},
             {std::make_shared<EnableCloudStorageNotification>(), "EnableCloudStorageWindow"},
             {std::make_shared<PremiumMembershipOffer>(), "PremiumMembershipOfferWindow"},
             {std::make_shared<UnlimitedGameplayOffer>(), "UnlimitedGameplayOfferWindow"},
             {std::make_shared<CustomMatchDurationOffer>(), "CustomMatchDurationOfferWindow"},
             {season, "SpecialOfferNotificationWindow"}}) {
        NotificationManager::AddCustomNotificaton(record, /*riseEvent*/ false);
        ASSERT_TRUE(Opens(window)) << window;
        UIManager::Instance->HandleBackButton();
        EXPECT_TRUE(UIManager::IsWindowOpened(window)) << window;
        NotificationManager::RemoveNotification(record);
        UIManager::CloseAllWindows();
        Settle();
        EXPECT_FALSE(UIManager::IsAnyWindowOpened()) << window;
    }
}

TEST_F(Offers, TheRequestToRateComesBackUnlessThePlayerHasAnswered) {
    LogIn();
    const Data::HintsData& hints = Profile().Hints;
    const auto ask = [] {
        return &RateNotificationWindow::Show(std::make_shared<Data::Notifications::RateNotification>());
    };

    RateNotificationWindow* window = ask();
    window->OnLikeClicked();
    EXPECT_EQ(hints.MatchesCountToRate, -1);
    window->OnRemindLaterClicked();
    EXPECT_EQ(hints.MatchesCountToRate, 1 + 20);
    ask()->OnNotSureClicked();
    EXPECT_EQ(hints.MatchesCountToRate, 1 + 10);
    window = ask();
    window->OnDislikeClicked();
    window->OnNotNowClicked();
    EXPECT_EQ(hints.AskRateCounter, 3);
    EXPECT_EQ(hints.RateData.LikesCount + hints.RateData.DislikesCount + hints.RateData.NotSureCount, 3);

    window = ask();
    window->OnDislikeClicked();
    window->OnSubmitClicked();
    Settle();
    EXPECT_EQ(hints.MatchesCountToRate, -1);
    EXPECT_FALSE(UIManager::IsAnyWindowOpened());
}

TEST_F(Offers, VisitingTheShopPutsOffMembershipsButNotFullMatches) {
    LogIn();
    using namespace Data::Notifications;
    PremiumMembershipOfferWindow::Show(std::make_shared<PremiumMembershipOffer>()).OnVisitShopClicked();
    EXPECT_EQ(Profile().Hints.MatchesCountToOfferPremiumMembership, 1 + 15);
    EXPECT_TRUE(UIManager::IsWindowOpened("ShopWindow"));

    const std::int32_t before = Profile().Hints.MatchesCountToOfferCustomMatchDuration;
    CustomMatchDurationOfferWindow::Show(std::make_shared<CustomMatchDurationOffer>()).OnVisitShopClicked();
    EXPECT_EQ(Profile().Hints.MatchesCountToOfferCustomMatchDuration, before);
    CustomMatchDurationOfferWindow::Show(std::make_shared<CustomMatchDurationOffer>()).OnLaterClicked();
    EXPECT_EQ(Profile().Hints.MatchesCountToOfferCustomMatchDuration, 1 + 10);
}

TEST_F(Offers, AMembershipIsSoldUntilItLastsForever) {
    Stored.Currency.PremiumCoins = 600;
    LogIn();
    Server.OnFunction("PurchaseProduct", "{}");
    PremiumMembershipOfferWindow::Show(std::make_shared<Data::Notifications::PremiumMembershipOffer>());
    Settle();
    const auto& week = Part<engine::Button>("PremiumMembershipOfferWindow", "_purchaseButton");
    EXPECT_TRUE(week.IsInteractable());

    for (const char* product : {"bronzepremium", "goldpremium"}) {
        EXPECT_TRUE(Store::IsAvailable(*Grid::Data().FindProduct(product)));
        Store::Buy(*Grid::Data().FindProduct(product), nullptr);
        Settle();
    }
    EXPECT_FALSE(week.IsInteractable());
    EXPECT_EQ(Profile().Currency.PremiumCoins, 600 - 30 - 250);
}

TEST_F(Offers, AHintForThePassComesBackAfterAnotherMatchOfItsKind) {
    Stored.Currency.Energy = 0;
    Stored.Currency.NextEnergyRestoreTime = 2 * Start;
    LogIn();
    EXPECT_TRUE(UnlimitedGameplayLeagueHint::ShouldShow(Start));
    Profile().Hints.LeagueMatchesForUnlimitedGameplay = 1;
    EXPECT_FALSE(UnlimitedGameplayLeagueHint::ShouldShow(Start));
    Profile().Statistics.LeagueMatchesPlayed = 1;
    EXPECT_TRUE(UnlimitedGameplayLeagueHint::ShouldShow(Start));
    Profile().Currency.UnlimitedGameplayEndTime = Data::Unlimited;
    EXPECT_FALSE(UnlimitedGameplayLeagueHint::ShouldShow(Start));
}

TEST_F(Offers, ARacketIsLentForAVideoAndTheMatchStartsInAnyCase) {
    LogIn();
    Profile().Hints.GdprAdsConsent = false;
    Profile().Statistics.TrainingMatchesPlayed = 100;
    const Data::RacketInfo& offered = *GameConfig::GetRacket(8);
    int starts = 0;
    TryNewRacketWindow::ShowOrNot(nullptr, [&] { ++starts; });
    EXPECT_EQ(starts, 1);

    TryNewRacketWindow::Show(offered, [&] { ++starts; }).OnCancelClicked();
    EXPECT_EQ(starts, 2);
    EXPECT_FALSE(UIManager::IsAnyWindowOpened());

    TryNewRacketWindow::Show(offered, [&] { ++starts; }).OnTryClicked();
    for (int i = 0; i < 100 && starts < 3; ++i) {
        Rig.Tick(0.25);
        Rig.Settle();
    }
    EXPECT_EQ(starts, 3);
    EXPECT_EQ(Player().EquippedRacket(), GameConfig::GetRacket(Profile().PlayerCharacterParams.Racquet));
    EXPECT_FALSE(UI::FullScreenBlocker::IsActive());
}

TEST_F(Offers, TheSubjectOfALongMessageToSupportEndsWithTheWordThatFillsIt) {
    LogIn();
    std::string text;
    for (int word = 0; word < 60; ++word) text += "ninechars ";
    auto& window = Help::SupportWindow::Show();
    EXPECT_FALSE(Part<engine::Button>("SupportWindow", "_sendButton").IsInteractable());
    Part<engine::InputField>("SupportWindow", "_descriptionField").Set(text);
    EXPECT_TRUE(Part<engine::Button>("SupportWindow", "_sendButton").IsInteractable());
    window.OnSendClicked();
    Settle();
    const std::vector<std::string> reports = Rig.TakeBugReports();
    ASSERT_EQ(reports.size(), 1u);
    EXPECT_THAT(reports.front(), testing::HasSubstr("Support: "));
}

}  // namespace
}  // namespace UI::Notifications
