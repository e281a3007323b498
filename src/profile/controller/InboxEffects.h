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

/// Changes the profile as the server's messages tell. Their windows are shown by NotificationManager.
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
