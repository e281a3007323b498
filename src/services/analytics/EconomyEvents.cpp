/*
 * Reports what the player gains, looks at, buys and answers. Most purchases become a Ware, which
 * WareOf builds from the catalogue and, for rackets and clothes, from the player's discounts; its
 * Report functions send the app event for the attempt, the failure or the success. SpentCredits
 * writes the telemetry record of a payment, and the functions for a completed payment send both.
 * Answers to offers are gathered in an OfferReport, which holds the record and the event
 * parameters together. Nothing is kept between calls.
 */
#include "services/analytics/AnalyticsHelper.h"

#include "core/diagnostics/BackendLog.h"
#include "core/session/Grid.h"
#include "data/catalogue/CoachInfo.h"
#include "data/catalogue/GameConfig.h"
#include "data/catalogue/LocationInfo.h"
#include "data/catalogue/ProductInfo.h"
#include "data/items/EquipmentItemData.h"
#include "data/items/RacketInfo.h"
#include "data/rules/Discounts.h"
#include "engine/base/Utf8.h"
#include "match/referee/MatchInfo.h"
#include "profile/controller/PlayerController.h"
#include "services/analytics/FacebookUtility.h"
#include "services/analytics/UIAnalyticsTracker.h"

namespace Utilities {
namespace {

// A free price still holds some currency, which would mislead, so the caller's word is reported
// instead: "None" for views and "Free" for wares.
std::string CurrencyOr(std::string_view whenFree, Data::Price price) {
    return price.IsFree() ? std::string(whenFree) : engine::ToText(price.Currency);
}

/// What counts as spent. Energy does not, because it is restored by itself.
std::int32_t AmountSpent(Data::Price price) {
    // QuickMatchEnergy is a currency of its own, so a price of 2 in it counts as 2, while 2 in
    // Energy counts as 0.
    return price.Currency == Data::CurrencyType::Energy ? 0 : price.Value;
}

void SendSpending(std::int32_t amount, EventParameters parameters) {
    FacebookUtility::SendEvent("fb_mobile_spent_credits", amount, std::move(parameters));
}

EventParameters ViewOf(std::string_view type, std::int32_t id, Data::Price price) {
    return {{"Type", type}, {"ItemID", id}, {"Currency", CurrencyOr("None", price)}, {"Price", price.Value}};
}

EventParameters FromLastOpenedUI(EventParameters parameters) {
    return parameters.Add("Location", engine::ToJson(UIAnalyticsTracker::LastOpenedUI()));
}

/// What is reported in the same way for the attempt, the failure and the success of a purchase.
struct Ware {
    EventParameters Identity;
    // WareOf fills in what the player pays for rackets and clothes, and the catalogue price for
    // clubs and coaches.
    Data::Price Price;
    // Not owned, and null without a discount. It must stay valid until the last report, so a Ware
    // is used only within the call that made it.
    const Data::DiscountInfo* Discount = nullptr;

    // An attempt counts as 1 and has the price as a parameter, while a purchase has the price as
    // its value. For a price of 300 the attempt is 1 with Price 300, and the purchase is 300
    // without that parameter.
    void ReportAttempt() const { Send("PurchaseAttempt", 1, WithCurrency().Add("Price", Price.Value)); }
    void ReportFailure(Networking::ErrorCode error) const {
        Send("PurchaseFailed", 1, WithCurrency().Add({{"Price", Price.Value}, {"Error", error}}));
    }
    void ReportPurchase() const { Send("fb_mobile_spent_credits", Price.Value, WithCurrency()); }

    EventParameters WithCurrency() const {
        // Works on a copy, because Add changes its object and Identity must stay the same for the
        // next report.
        return EventParameters(Identity).Add("Currency", CurrencyOr("Free", Price));
    }
    void Send(std::string_view name, std::int32_t value, EventParameters parameters) const {
        if (Discount) parameters.Add("Discount", Discount->DiscountId);
        FacebookUtility::SendEvent(name, value, std::move(parameters));
    }
};

Ware WareOf(const Data::LocationInfo& location) {
    return {{{"Category", "Clubs"}, {"ClubId", location.Type}}, location.Price};
}

Ware WareOf(const Data::CoachInfo& coach) {
    return {{{"Category", "Coach"}, {"CoachId", coach.Id}}, coach.HireCost};
}

// Price and discount are looked up in the player's data at the time of the call, so an attempt and
// its purchase can differ if that data changes in between.
Ware WareOf(const PlayerData& player, const Data::RacketInfo& racket) {
    return {{{"Category", "Rackets"}, {"RacketId", racket.ID}},
            PlayerDataUtility::GetActualPrice(player, racket),
            PlayerDataUtility::GetDiscount(player, racket)};
}

Ware WareOf(const PlayerData& player, const Data::EquipmentItemData& item) {
    return {{{"Category", "Clothes"}, {"ClothesType", item.Type}, {"ClothesId", item.Id}},
            PlayerDataUtility::GetActualPrice(player, item),
            PlayerDataUtility::GetDiscount(player, item)};
}

/// The answer to an offer, for the telemetry record and the app event, which have the same contents.
struct OfferReport {
    std::string Record;
    EventParameters Parameters;

    // Writes one value to both sides, whose names for it may differ: Add("Item", "Racket", 12)
    // puts an Item element with 12 into the record and the parameter Racket with 12 into the
    // event.
    void Add(std::string_view element, std::string_view key, const auto& value) {
        Record += engine::Format("<{0}>{1}</{0}>", element, value);
        Parameters.Add(key, value);
    }

    // The answer picks the code of the record, and an answer that is neither Purchase nor
    // VisitShop gets the last one. The codes are the same for all kinds of offer; the category
    // tells them apart.
    void Send(LogEvent category, std::string_view event, OfferAnswer answer) const {
        const std::string_view code = answer == OfferAnswer::Purchase    ? "ProductHintTaken"
                                      : answer == OfferAnswer::VisitShop ? "ProductHintVisitShop"
                                                                         : "ProductHintSkipped";
        BackendLog::Send(category, code, Record);
        FacebookUtility::SendEvent(event, answer == OfferAnswer::Purchase ? 1 : 0, Parameters);
    }
};

}  // namespace

// The currency is part of the event's name, so each currency has its own event with the amount as
// its value. Only 0 is dropped; a negative amount would go out as it is.
void AnalyticsHelper::AcquireCredits(std::string_view reason, std::int32_t amount, Data::CurrencyType currency) {
    if (amount == 0) return;

    BackendLog::Send(LogEvent::acquireCredits, reason,
                     engine::Format("<Value>{0}</Value><Currency>{1}</Currency>", amount, currency));
    FacebookUtility::SendEvent(engine::Format("Acquire{0}", currency), amount,
                               {{"Reason", reason}, {"Currency", currency}});
}

void AnalyticsHelper::AcquireSkillPoints(std::string_view reason, std::int32_t amount) {
    if (amount == 0) return;

    BackendLog::Send(LogEvent::acquireSkillPoints, reason, std::to_string(amount));
    FacebookUtility::LogAcquireSkillPoints(reason, amount);
}

void AnalyticsHelper::SpentSkillPoints(std::string_view reason, std::int32_t amount) {
    if (amount == 0) return;

    BackendLog::Send(LogEvent::spendSkillPoints, reason, std::to_string(amount));
    FacebookUtility::LogSpendSkillPoints(reason, amount);
}

// Only pants and shoes are told apart; every other equipment type, also one added later, counts as
// "Top".
std::string_view AnalyticsHelper::GetItemType(const Data::EquipmentItemData& item) {
    if (item.Type == EquipmentType::Pants) return "Bottom";
    return item.Type == EquipmentType::Shoes ? "Shoes" : "Top";
}

// The first check that fits wins, so the order decides for products with several contents. The two
// packs are recognised by id before anything else: a "specialpropack" with premium coins is a
// "ProPack", not "PremiumCoins". What fits no check is "Coins".
std::string_view AnalyticsHelper::GetItemType(const Data::ProductInfo& product) {
    if (product.Id == "specialstarterpack") return "StarterPack";
    if (product.Id == "specialpropack") return "ProPack";
    if (product.UnlimitedGameplayDurationMs() != 0) return "UnlimitedGameplay";
    if (product.CustomMatchDuration) return "CustomMatchDuration";
    if (product.PremiumStatusDurationMs() != 0) return "Membership";
    return product.PremiumCoins > 0 ? "PremiumCoins" : "Coins";
}

void AnalyticsHelper::ViewItem(const Data::RacketInfo& racket) {
    FacebookUtility::SendEvent("ItemView", {}, ViewOf("Racket", racket.ID, racket.Price));
}

void AnalyticsHelper::ViewItem(const Data::EquipmentItemData& item) {
    FacebookUtility::SendEvent("ItemView", {}, ViewOf(GetItemType(item), item.Id, item.Price));
}

// Not made with ViewOf, so this event has no Price parameter; only the currency shows whether the
// location is free.
void AnalyticsHelper::ViewItem(const Data::LocationInfo& location) {
    FacebookUtility::SendEvent(
        "ItemView", {},
        {{"Type", "Location"}, {"ItemID", location.Type}, {"Currency", CurrencyOr("None", location.Price)}});
}

void AnalyticsHelper::ViewItemDetails(const Data::RacketInfo& racket) {
    FacebookUtility::SendEvent("ItemDetailsView", {}, FromLastOpenedUI(ViewOf("Racket", racket.ID, racket.Price)));
}

void AnalyticsHelper::ViewItemDetails(const Data::EquipmentItemData& item) {
    FacebookUtility::SendEvent("ItemDetailsView", {}, FromLastOpenedUI(ViewOf(GetItemType(item), item.Id, item.Price)));
}

void AnalyticsHelper::ViewProduct(const Data::ProductInfo& product, std::string_view location) {
    FacebookUtility::SendEvent("ShopItemView", {},
                               {{"Type", GetItemType(product)}, {"ItemID", product.Id}, {"Location", location}});
}

void AnalyticsHelper::ViewProductDetails(const Data::ProductInfo& product) {
    FacebookUtility::SendEvent("ShopItemDetailsView", {},
                               FromLastOpenedUI({{"Type", GetItemType(product)}, {"ItemID", product.Id}}));
}

void AnalyticsHelper::StartPurchasing(const Data::LocationInfo& location) {
    WareOf(location).ReportAttempt();
}

void AnalyticsHelper::StartPurchasing(const PlayerData& player, const Data::RacketInfo& racket) {
    WareOf(player, racket).ReportAttempt();
}

void AnalyticsHelper::StartPurchasing(const PlayerData& player, const Data::EquipmentItemData& item) {
    WareOf(player, item).ReportAttempt();
}

void AnalyticsHelper::StartPurchasing(const Data::CoachInfo& coach) {
    WareOf(coach).ReportAttempt();
}

void AnalyticsHelper::PurchaseFailed(const Data::LocationInfo& location, ErrorCode error) {
    WareOf(location).ReportFailure(error);
}

void AnalyticsHelper::PurchaseFailed(const PlayerData& player, const Data::RacketInfo& racket, ErrorCode error) {
    WareOf(player, racket).ReportFailure(error);
}

void AnalyticsHelper::PurchaseFailed(const PlayerData& player, const Data::EquipmentItemData& item, ErrorCode error) {
    WareOf(player, item).ReportFailure(error);
}

void AnalyticsHelper::PurchaseFailed(const Data::CoachInfo& coach, ErrorCode error) {
    WareOf(coach).ReportFailure(error);
}

void AnalyticsHelper::Purchase(const Data::LocationInfo& location) {
    SpentCredits("Club", engine::ToText(location.Type), location.Price);
    WareOf(location).ReportPurchase();
}

// One Ware serves both reports, so the record and the event have the same price from a single
// lookup.
void AnalyticsHelper::PurchaseRacket(const PlayerData& player, const Data::RacketInfo& racket) {
    const Ware ware = WareOf(player, racket);
    SpentCredits("Racket", std::to_string(racket.ID), ware.Price);
    ware.ReportPurchase();
}

// For an item of 500 that this player gets for 400, the record says 400 and the event 500. The
// Discount parameter stays, since only Price is replaced.
void AnalyticsHelper::PurchaseClothes(const PlayerData& player, const Data::EquipmentItemData& item) {
    Ware ware = WareOf(player, item);
    SpentCredits("Clothes", std::to_string(item.Id), ware.Price);
    ware.Price = item.Price;  // unlike the record, the event always had the catalogue's price
    ware.ReportPurchase();
}

void AnalyticsHelper::PurchaseColorizer(const Data::EquipmentItemData& item) {
    Ware{{{"Category", "Colorizer"}, {"ClothesId", item.Id}}, GameConfig::ColorizerPrice}.ReportPurchase();
    SpentCredits("Colorizer", std::to_string(item.Id), GameConfig::ColorizerPrice);
}

void AnalyticsHelper::PayForMatch(const MatchInfo& match, Data::Price price) {
    if (match.Type == MatchTypes::League) {
        PayForLeague(price);
    } else if (match.Type == MatchTypes::Training) {
        PayForTraining(match.TrainingType, price);
    } else if (match.Type == MatchTypes::Friendly) {
        PayForFriendlyMatch();
    } else if (match.Type == MatchTypes::Tutorial && match.IsFirstTutorialMatch) {
        // The tutorial has no category of its own, so its first match is counted as basic
        // training.
        PayForTraining(TrainingType::Basic, price);
    } else if (match.Type == MatchTypes::Quick) {
        PayForQuickMatch(match, price);
    }
}

// An entry paid with 3 Energy is an event with the value 0, while the record keeps the amount 3.
// The empty id makes SpentCredits leave out its ID element.
void AnalyticsHelper::PayForLeague(Data::Price price) {
    SendSpending(AmountSpent(price), {{"Category", "League"}, {"Currency", price.Currency}});
    SpentCredits("League", "", price);
}

// Goes through a Ware and not through AmountSpent, so the event has the full price in any
// currency, and a free training has the currency "Free".
void AnalyticsHelper::PayForTraining(TrainingType type, Data::Price price) {
    Ware{{{"Category", "Training"}, {"TrainingType", type}}, price}.ReportPurchase();
    SpentCredits("Training", "", price);
}

void AnalyticsHelper::PayForFriendlyMatch() {
    constexpr Data::Price price = GameConfig::FriendlyMatchPrice;
    SendSpending(price.Value, {{"Category", "Friendly"}, {"Currency", price.Currency}});
    SpentCredits("FriendlyMatch", "", price);
}

// The event and the record can differ. A match for ads is sent as 1 "Ad", whatever its price, and
// a price of 2 in QuickMatchEnergy as 2 "Energy". The record has the price and currency as they
// were passed in.
void AnalyticsHelper::PayForQuickMatch(const MatchInfo& match, Data::Price price) {
    const bool isEnergy = price.Currency == Data::CurrencyType::QuickMatchEnergy;
    const std::string currency = match.ForAds ? "Ad" : isEnergy ? "Energy" : engine::ToText(price.Currency);
    SendSpending(match.ForAds ? 1 : AmountSpent(price), {{"Category", "QuickMatch"}, {"Currency", currency}});
    SpentCredits("QuickMatch", "", price);
}

void AnalyticsHelper::SpendCredits(std::string_view category, std::string_view product, Data::Price price) {
    Ware{{{"Category", category}, {"Product", product}}, price}.ReportPurchase();
    SpentCredits(category, product, price);
}

// Without a product id the ID element is left out, not written empty. The value is the price as
// given: Energy and free prices are not treated specially here.
void AnalyticsHelper::SpentCredits(std::string_view category, std::string_view productId, Data::Price price) {
    const std::string id = productId.empty() ? "" : engine::Format("<ID>{0}</ID>", productId);
    BackendLog::Send(LogEvent::spentCredits, category,
                     id + engine::Format("<Value>{0}</Value><Currency>{1}</Currency>", price.Value, price.Currency));
}

void AnalyticsHelper::TryNewRacket(const Data::RacketInfo& racket, bool accept) {
    BackendLog::Send(LogEvent::tryRacket, accept ? "Try" : "Cancel");
    FacebookUtility::SendEvent("TryRacket", accept ? 1 : 0, {{"Racket", racket.ID}});
}

// Fills the report directly and not through Add: the record is just the type in lower case, and
// the answer appears there only as the code that Send picks.
void AnalyticsHelper::SpecialOffer(std::string_view offerType, OfferAnswer answer) {
    const OfferReport report{engine::Utf8::ToLower(offerType), {{"Type", offerType}, {"Answer", answer}}};
    report.Send(LogEvent::offer, "SpecialOffer", answer);
}

void AnalyticsHelper::DiscountOffer(const Data::DiscountInfo& discount, OfferAnswer answer) {
    OfferReport report;
    report.Add("Discount", "Type", discount.DiscountId);
    report.Add("Answer", "Answer", answer);
    // A discount may name a racket, clothes, both or neither; what it does not name is left out of
    // the record and the event.
    if (discount.RacketId) report.Add("Item", "Racket", *discount.RacketId);
    if (discount.ClothesId) report.Add("Clothes", "Clothes", *discount.ClothesId);
    report.Send(LogEvent::discount, "Discount", answer);
}

void AnalyticsHelper::IAPDiscount(const Data::ProductInfo& product, OfferAnswer answer) {
    const PlayerData& player = *Grid::PLC->PlayerData;
    OfferReport report;
    report.Add("Product", "Product", product.Id);
    report.Add("Answer", "Answer", answer);
    // Either lookup can give null, and its value is then left out, so the shortest report has just
    // the product and the answer.
    if (const auto* discount = PlayerDataUtility::GetDiscount(player, product))
        report.Add("Discount", "Discount", discount->DiscountId);
    if (const auto* price = PlayerDataUtility::GetProductPrice(player, product))
        report.Add("Price", "Price", price->PriceId);
    report.Send(LogEvent::iapDiscount, "IAPDiscount", answer);
}

}  // namespace Utilities
