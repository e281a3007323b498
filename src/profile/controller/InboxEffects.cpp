#include "profile/controller/InboxEffects.h"

#include "competition/clan/ClanController.h"
#include "core/runtime/IBugReportService.h"
#include "core/session/Grid.h"
#include "data/catalogue/GameConfig.h"
#include "data/catalogue/GameData.h"
#include "data/rules/PlayerDataUtility.h"
#include "engine/base/Format.h"
#include "profile/controller/PlayerController.h"
#include "profile/notifications/NotificationManager.h"
#include "profile/notifications/Notifications.h"
#include "profile/notifications/OfferNotifications.h"
#include "services/analytics/AnalyticsHelper.h"

InboxEffects::InboxEffects(PlayerController& controller)
    : _controller(controller),
      _notifications(NotificationManager::NotificationReceived.Connect(this, &InboxEffects::OnNotificationReceived)) {}

void InboxEffects::OnNotificationReceived(const NotificationPtr& notification, bool onStart) {
    using namespace Data::Notifications;

    if (const auto tournamentEnd = std::dynamic_pointer_cast<TournamentEndedNotification>(notification)) {
        HandleTournamentResultMessage(onStart, tournamentEnd);
    } else if (const auto* offerWall = notification->As<OfferCompletedNotification>()) {
        HandleOfferWallRewardMessage(*offerWall);
    } else if (const auto* price = notification->As<IAPPriceNotification>()) {
        PlayerDataUtility::RegisterIAPPrice(*_controller.PlayerData, price->Data);
    } else if (const auto* offer = notification->As<SpecialOfferNotification>()) {
        HandleSpecialOfferNotification(*offer);
    } else if (const auto* discount = notification->As<DiscountNotification>()) {
        HandleDiscountNotification(*discount);
    } else if (const auto* storeDiscount = notification->As<IAPDiscountNotification>()) {
        HandleIAPDiscountNotification(*storeDiscount);
    } else if (const auto* leagueEnd = notification->As<LeagueEndedNotification>()) {
        HandleLeagueResultMessage(*leagueEnd, onStart);
    } else if (notification->As<KickedNotification>() && !onStart && !notification->IsDebugNotification) {
        HandleKickedMessage();
    }
}

/// At a login, the wallet already contains prizes that the player has not seen yet. Their windows will credit them, and
/// show the new levels, so until then they are taken out.
void InboxEffects::HoldBack(const Data::RewardData& prize) {
    PlayerDataUtility::AcceptEarnedReward(*_controller.PlayerData,
                                          {-prize.SkillPoints, -prize.Coins, -prize.PremiumCoins});
    _controller.PlayerData->RecalculateLevel();
}

void InboxEffects::HandleLeagueResultMessage(const LeagueEndedNotification& leagueEnd, bool onStart) {
    if (onStart) {
        HoldBack({leagueEnd.Reward.SkillPoints, leagueEnd.Reward.Coins, leagueEnd.Reward.PremiumCoins});
    } else if (!leagueEnd.IsDebugNotification) {
        PlayerDataUtility::RegisterLastLeague(*_controller.PlayerData, leagueEnd.Statistics);
        PlayerController::LeagueComplete.RaiseStrict({leagueEnd.Statistics});
        Utilities::AnalyticsHelper::LeagueEnd(leagueEnd);
    }
}

void InboxEffects::HandleTournamentResultMessage(
    bool onStart, const std::shared_ptr<Data::Notifications::TournamentEndedNotification>& result) {
    _controller.LastTournamentEndedNotification = result;
    if (onStart) {
        HoldBack(result->Reward);
    } else if (!result->IsDebugNotification) {
        PlayerDataUtility::RegisterLastTournament(*_controller.PlayerData, result->Stats);
        PlayerController::TournamentComplete.RaiseStrict({result->Stats});
        Utilities::AnalyticsHelper::TournamentEnded(*result);
    }
}

void InboxEffects::HandleOfferWallRewardMessage(const Data::Notifications::OfferCompletedNotification& message) {
    const std::string id = message.Id ? std::to_string(*message.Id) : "";
    if (!message.Data) {
        Grid::BugReporter->SendAutoReport("Offer wall reward message is empty", engine::Format("Id:{0}", id));
    } else if (message.Data->TransactionId.empty()) {
        Grid::BugReporter->SendAutoReport("Offer wall transaction id is empty",
                                          engine::Format("Id:{0}\nPremium:{1}\n", id, message.Data->PremiumCoins));
    } else {
        PlayerDataUtility::RegisterOfferWallReward(*_controller.PlayerData, *message.Data);
    }
}

void InboxEffects::HandleSpecialOfferNotification(const Data::Notifications::SpecialOfferNotification& message) {
    auto& offers = _controller.PlayerData->SpecialOffers;
    auto offer = std::ranges::find(offers, message.ProductId, &Data::SpecialOfferInfo::ProductId);
    if (offer == offers.end()) offer = offers.insert(offer, {message.ProductId, message.ExpirationTime});
    offer->ExpirationTimestamp = std::max(offer->ExpirationTimestamp, message.ExpirationTime);

    Data::ProductInfo* product = Grid::Data().FindProduct(message.ProductId);
    if (!product) {
        Grid::BugReporter->SendAutoReport(
            engine::Format("Cannot find product '{0}' for special offer", message.ProductId));
        return;
    }
    if (product->Category != Data::ProductCategory::SpecialOffer)
        Grid::BugReporter->SendAutoReport(engine::Format("Product '{0}' is not special offer", message.ProductId));

    product->ExpirationTime = offer->ExpirationTimestamp;
    PlayerDataUtility::MarkAsNew(*_controller.PlayerData, *product);
}

void InboxEffects::HandleDiscountNotification(const Data::Notifications::DiscountNotification& message) {
    PlayerData& profile = *_controller.PlayerData;
    const auto isUnlocked = [&](const Data::Equipment* item) {
        return item && item->UnlockRequirements.Check(profile);
    };

    if (isUnlocked(message.Data.GetRacket()) || isUnlocked(message.Data.GetClothes()))
        PlayerDataUtility::RegisterDiscount(profile, message.Data);
    _controller.SaveHintsData();
}

void InboxEffects::HandleIAPDiscountNotification(const Data::Notifications::IAPDiscountNotification& message) {
    if (!message.Data || !Grid::Data().FindProduct(message.Data->ProductId)) return;

    PlayerDataUtility::RegisterDiscount(*_controller.PlayerData, *message.Data);
    _controller.SaveHintsData();
}

void InboxEffects::HandleKickedMessage() {
    PlayerDataUtility::SetClan(*_controller.PlayerData, std::nullopt);
    _controller.PlayerData->Clan.Role = Data::ClanRole::None;
    Grid::CC().CachedMembers.clear();
    _controller.OnClanChanged(nullptr);
}
