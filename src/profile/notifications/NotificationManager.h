#pragma once

#include <span>

#include "backend/tasks/INetworkTask.h"
#include "engine/scene/Component.h"
#include "profile/notifications/Notification.h"

/// Reads the server's messages, which come with the profile and with every reply, and shows them one at a time when the
/// main screen is free. There is one manager; Grid::Init makes it.
///
/// The server repeats a message until the game confirms it. The game does so when the player has acted on the window.
class NotificationManager : public engine::Component {
public:
    /// No notification is shown while such an object exists.
    class [[nodiscard]] DisableScope {
    public:
        DisableScope() { ++_disableScopeCounter; }
        DisableScope(const DisableScope&) = delete;
        ~DisableScope() { Dispose(); }

        void Dispose() {
            if (!std::exchange(_isDisposed, true)) --_disableScopeCounter;
        }

    private:
        bool _isDisposed = false;
    };

    /// Raised for each new notification. The flag is true for those that came with the profile at the login.
    static inline engine::Event<const NotificationPtr&, bool> NotificationReceived;

    static void Initialize();
    /// For a game that is unloaded, so that the next player sees nothing that belongs to this one.
    static void ResetState();

    static void ReadNotifications(std::span<const engine::Json> messages, bool onStart);
    /// Returns none, and logs a warning, if the type is unknown.
    static NotificationPtr ConvertRawMessageToNotification(const engine::Json& message);

    /// For notifications that the game makes itself. With `riseEvent` the event is also raised for one that is not new.
    static void AddCustomNotificaton(NotificationPtr record, bool riseEvent) {
        AddCustomNotificatons({std::move(record)}, riseEvent);
    }
    static void AddCustomNotificatons(const std::vector<NotificationPtr>& records, bool riseEvent);
    static void DebugAddNotificaton(const std::vector<NotificationPtr>& records) {
        AddCustomNotificatons(records, /*riseEvent*/ true);
    }

    /// Called when the player has acted on the window. Takes the notification out of the queue and tells the server.
    /// The task never fails.
    static Networking::NetworkTaskPtr<> RemoveNotification(NotificationPtr record);
    static void OnCompleteTutorial();

    /// Shows the waiting notifications as soon as the main screen is free.
    static void ShowNotifications();
    /// The same, but only if the main screen is free now.
    static void TryShowNotificationsIfMainScreen();

    /// While notifications wait, the hint rules show nothing.
    static bool HasNotifications();
    /// Whether the queue has a notification with a window of its own.
    static bool HasVisibleNotifications();
    /// The queue, starting with the next one to show.
    static const std::vector<NotificationPtr>& ActiveNotifications();

protected:
    void OnEnable() override;

private:
    class ConfirmReadMessagesTask;

    static void Register(const NotificationPtr& record, bool onStart);
    static engine::Routine ShowAll();

    static inline engine::Ref<NotificationManager> _instance;
    static inline int _disableScopeCounter = 0;
    engine::Handle _showing;
};
