#pragma once

#include "profile/notifications/Notification.h"

// News of the career, and prompts of the hint rules. Offers are in OfferNotifications.h.

namespace Data {
struct TournamentScheduleRecord;
}

class TextMessageNotification : public Notification, public Networking::Messages::TextMessage {
public:
    TextMessageNotification() : Notification(NotificationType::Text) {}

    bool CheckEquality(const Notification& other) const override;
    UIWindow* ShowWindow() override;
};

/// Its window credits the reward.
class LeagueEndedNotification : public Notification, public Networking::Messages::LeagueEndedMessage {
public:
    LeagueEndedNotification() : Notification(NotificationType::LeagueEnd) {}

    bool IsCredited = false;  // so that a window that opens again does not pay again

    bool CheckEquality(const Notification& other) const override;
    UIWindow* ShowWindow() override;
};

namespace Data::Notifications {

/// A finalist gets the reward from the window; everybody else gets it without a window.
class TournamentEndedNotification : public Notification, public Networking::Messages::TournamentEndedMessage {
public:
    TournamentEndedNotification() : Notification(NotificationType::TournamentEnded) {}

    bool IsCredited = false;  // so that a window that opens again does not pay again

    bool IsFinalist() const { return Stats.Position < 3; }
    UIWindow* ShowWindow() override;
};

class TournamentAnnouncementNotification : public Notification {
public:
    explicit TournamentAnnouncementNotification(const TournamentScheduleRecord* record = nullptr)
        : Notification("AnnounceTournament"), ScheduleRecord(record) {}

    const TournamentScheduleRecord* ScheduleRecord;

    bool CheckEquality(const Notification& other) const override;
    UIWindow* ShowWindow() override;
};

class LevelUpNotification : public Notification, public Networking::Messages::LevelUpMessage {
public:
    explicit LevelUpNotification(std::int32_t level = 0)
        : Notification(NotificationType::LevelUp), LevelUpMessage{level} {}

    bool CheckEquality(const Notification& other) const override;
    UIWindow* ShowWindow() override;
};

/// Shown after the end of a league if the player rises to the next one.
class PromotionNotification : public Notification {
public:
    explicit PromotionNotification(std::int32_t leagueLevel = 0)
        : Notification(NotificationType::Promotion), LeagueLevel(leagueLevel) {}

    std::int32_t LeagueLevel;

    bool CheckEquality(const Notification& other) const override;
    UIWindow* ShowWindow() override;
};

/// The player was removed from their club.
class KickedNotification : public Notification {
public:
    KickedNotification() : Notification(NotificationType::Kicked) {}

    UIWindow* ShowWindow() override;
};

class BetaTestGiftNotification : public Notification {
public:
    BetaTestGiftNotification() : Notification(NotificationType::BetaTestGift) {}

    UIWindow* ShowWindow() override;
};

/// The protocol has a new version. There is no window for it.
class UpdateNotification : public Notification, public Networking::Messages::UpdateMessage {
public:
    UpdateNotification() : Notification(NotificationType::Update) {}
};

class RateNotification : public Notification {
public:
    RateNotification() : Notification(NotificationType::Rate) {}

    UIWindow* ShowWindow() override;
};

class AdvancedRateNotification : public Notification {
public:
    AdvancedRateNotification() : Notification(NotificationType::AdvancedRate) {}

    UIWindow* ShowWindow() override;
};

class FollowFacebookNotification : public Notification {
public:
    FollowFacebookNotification() : Notification(NotificationType::FollowFacebook) {}

    bool CheckEquality(const Notification& other) const override { return &other == this; }
    UIWindow* ShowWindow() override;
};

class EnableCloudStorageNotification : public Notification {
public:
    EnableCloudStorageNotification() : Notification("") {}

    bool CheckEquality(const Notification& other) const override { return &other == this; }
    UIWindow* ShowWindow() override;
};

}  // namespace Data::Notifications
