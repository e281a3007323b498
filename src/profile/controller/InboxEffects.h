#pragma once

#include "engine/base/Event.h"

class LeagueEndedNotification;
class Notification;
class PlayerController;

namespace Data {
struct RewardData;
}

namespace Data::Notifications {
class DiscountNotification;
class IAPDiscountNotification;
class OfferCompletedNotification;
class SpecialOfferNotification;
class TournamentEndedNotification;
}  // namespace Data::Notifications

/// Applies to the profile what the server's messages change in it; their windows are NotificationManager's business.
/// A part of PlayerController.
class InboxEffects {
public:
    explicit InboxEffects(PlayerController& controller);

private:
    void OnNotificationReceived(const std::shared_ptr<Notification>& notification, bool onStart);
    void HandleLeagueResultMessage(const LeagueEndedNotification& leagueEnd, bool onStart);
    void HandleTournamentResultMessage(bool onStart,
                                       const std::shared_ptr<Data::Notifications::TournamentEndedNotification>& result);
    void HandleOfferWallRewardMessage(const Data::Notifications::OfferCompletedNotification& message);
    void HandleSpecialOfferNotification(const Data::Notifications::SpecialOfferNotification& message);
    void HandleDiscountNotification(const Data::Notifications::DiscountNotification& message);
    void HandleIAPDiscountNotification(const Data::Notifications::IAPDiscountNotification& message);
    void HandleKickedMessage();
    void HoldBack(const Data::RewardData& prize);

    PlayerController& _controller;
    engine::Connection _notifications;
};
