#pragma once

#include <memory>

#include "profile/notifications/NotificationManager.h"
#include "ui/framework/windows/UIManager.h"

namespace UI::Notifications {

/// Marks the windows over which the player's counters at the top only inform: a click on them does nothing.
class INotificationWindow {
public:
    virtual ~INotificationWindow() = default;
};

/// The base of the windows that show a Notification of one kind. The player leaves it through its buttons only, and
/// each of them removes the notification from the queue: one that stays there is shown again.
template <class T> class NotificationWindow : public UIWindow, public INotificationWindow {
public:
    /// The notification that the window shows. It stays after the window has closed, until the next Init.
    T& Data() const { return *_notification; }

    void Init(std::shared_ptr<T> data) {
        if (!data) throw engine::Exception("Value cannot be null: data");
        _notification = std::move(data);
        OnSetData();
    }

    void OnOkClicked() {
        RemoveNotification();
        Close();
    }

    void OnBackButtonPressed(BackButtonEventArgs& args) override { args.IsHandled = true; }

    template <class V> static void Fields(V& v) {
        UIWindow::Fields(v);
        v("OnOkClicked", &NotificationWindow::OnOkClicked);
    }

protected:
    /// Does all that a window's Show has to do, and closes the other windows.
    template <class Window>
    static Window& OpenWith(std::string_view windowId, std::shared_ptr<T> record,
                            std::string_view words = "window != null") {
        Window& window = UIManager::Open<Window>(windowId, /*closeOthers*/ true, words);
        window.Init(std::move(record));
        return window;
    }

    virtual void OnSetData() {}
    void RemoveNotification() const { NotificationManager::RemoveNotification(_notification); }

private:
    std::shared_ptr<T> _notification;
};

}  // namespace UI::Notifications
