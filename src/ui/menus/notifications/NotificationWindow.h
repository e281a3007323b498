#pragma once

#include <memory>

#include "profile/notifications/NotificationManager.h"
#include "ui/framework/windows/UIManager.h"

namespace UI::Notifications {

/// Marks the windows in which the player's counters only inform.
class INotificationWindow {
public:
    virtual ~INotificationWindow() = default;
};

/// The window of one kind of Notification. It is left through its own buttons only, and each of them removes the
/// record: one that stays in the queue is shown again.
template <class T> class NotificationWindow : public UIWindow, public INotificationWindow {
public:
    /// It stays after the window has closed, until the next Init.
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
    /// The whole of a window's Show. It closes all other windows.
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
