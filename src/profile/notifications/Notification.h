#pragma once

#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "backend/messages/InboxMessages.h"

class Notification;
class UIWindow;

using NotificationPtr = std::shared_ptr<Notification>;

/// Something to tell the player: a message from the server, or a prompt that the game has made itself. It waits in the
/// queue of NotificationManager until the player has acted on its window.
class Notification : public std::enable_shared_from_this<Notification> {
public:
    explicit Notification(std::string_view type) : Type(type) {}
    virtual ~Notification() = default;

    std::optional<std::int32_t> Id;    // the server's number; none if the game has made the notification itself
    std::string Type;                  // one of the names in NotificationType
    bool IsDebugNotification = false;  // a sample from the developers' menu

    /// Whether `other` says the same. If a class does not override this, all its notifications say the same.
    virtual bool CheckEquality(const Notification& other) const { return typeid(other) == typeid(*this); }
    /// Opens its window. Returns none if there is nothing to show.
    virtual UIWindow* ShowWindow() { return nullptr; }

    /// None if this is of another kind.
    template <class Kind> const Kind* As() const { return dynamic_cast<const Kind*>(this); }

protected:
    /// For a window's Show: `LevelUpNotificationWindow::Show(Shared(this))`.
    template <class Kind> static std::shared_ptr<Kind> Shared(Kind* self) {
        return std::static_pointer_cast<Kind>(self->shared_from_this());
    }
};

/// A notification that shows several messages in one window. To confirm it is to confirm them all.
class ICompositeNotification {
public:
    virtual ~ICompositeNotification() = default;

    std::vector<NotificationPtr> OriginalMessages;
};
