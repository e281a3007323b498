#pragma once

#include <span>

#include "backend/tasks/INetworkTask.h"
#include "engine/scene/Component.h"
#include "profile/notifications/Notification.h"

/// Reads the server's inbox, which comes with the profile and with every reply, and shows the notifications one at a
/// time when the main screen is free. There is one; Grid::Init makes it.
///
/// The server repeats a message until it is confirmed, and that happens when the player has acted on its window.
class NotificationManager : public engine::Component {
public:
    /// Nothing is shown while one of these lives.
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

    /// For each new record. The flag is true for the messages that came with the profile at the login.
    static inline engine::Event<const NotificationPtr&, bool> NotificationReceived;

    static void Initialize();
    /// For a game that is unloaded: the next player must see nothing of this one's.
    static void ResetState();

    static void ReadNotifications(std::span<const engine::Json> messages, bool onStart);
    /// None, and a warning, for an unknown type.
    static NotificationPtr ConvertRawMessageToNotification(const engine::Json& message);

    /// For what the client makes. With `riseEvent` the event is raised also for a record that is not new.
    static void AddCustomNotificaton(NotificationPtr record, bool riseEvent) {
        AddCustomNotificatons({std::move(record)}, riseEvent);
    }
    static void AddCustomNotificatons(const std::vector<NotificationPtr>& records, bool riseEvent);
    static void DebugAddNotificaton(const std::vector<NotificationPtr>& records) {
        AddCustomNotificatons(records, /*riseEvent*/ true);
    }

    /// The player has acted on its window: takes it out of the queue and tells the server. The task never fails.
    static Networking::NetworkTaskPtr<> RemoveNotification(NotificationPtr record);
    static void OnCompleteTutorial();

    /// Shows what waits as soon as the main screen is free.
    static void ShowNotifications();
    /// The same, but only if it is free now.
    static void TryShowNotificationsIfMainScreen();

    /// While something waits, the hint rules keep quiet.
    static bool HasNotifications();
    /// Whether a record with a window of its own is in the queue.
    static bool HasVisibleNotifications();
    /// The queue, head first.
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
