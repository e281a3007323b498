#pragma once

#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "backend/messages/InboxMessages.h"

class Notification;
class UIWindow;

using NotificationPtr = std::shared_ptr<Notification>;

/// Something to tell the player: a message from the server's inbox, or a prompt that the client has made.
/// NotificationManager queues it; its window removes it when the player has acted on it.
class Notification : public std::enable_shared_from_this<Notification> {
public:
    explicit Notification(std::string_view type) : Type(type) {}
    virtual ~Notification() = default;

    std::optional<std::int32_t> Id;    // the server's; none in what the client makes
    std::string Type;                  // a NotificationType
    bool IsDebugNotification = false;  // a sample of the developers' menu

    /// Whether `other` says the same. Unless a kind tells otherwise, any record of that kind does.
    virtual bool CheckEquality(const Notification& other) const { return typeid(other) == typeid(*this); }
    /// Opens its window; none when it has none to show.
    virtual UIWindow* ShowWindow() { return nullptr; }

    /// None for another kind.
    template <class Kind> const Kind* As() const { return dynamic_cast<const Kind*>(this); }

protected:
    /// For a window's Show: `LevelUpNotificationWindow::Show(Shared(this))`.
    template <class Kind> static std::shared_ptr<Kind> Shared(Kind* self) {
        return std::static_pointer_cast<Kind>(self->shared_from_this());
    }
};

/// A record that shows several messages in one window. Confirming it confirms them all.
class ICompositeNotification {
public:
    virtual ~ICompositeNotification() = default;

    std::vector<NotificationPtr> OriginalMessages;
};
