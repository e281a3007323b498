#pragma once

#include "ui/framework/windows/UIWindow.h"

namespace UI {

namespace Player {
/// Where the details stand: beside the player's window, over the roadmap, or in the middle.
enum class DetailsWindowMode { PlayerWindow, Roadmap, FullScreen };
}  // namespace Player

/// The base of the pop-ups that explain one thing. Any click, the back button and any gamepad button close it.
class DetailsWindow : public UIWindow {
public:
    /// The window that was opened last, even if it has closed since.
    static inline engine::Ref<DetailsWindow> CurrentWindow;

    /// Moves the content to the place for that mode, which the layout must have.
    void InitMode(Player::DetailsWindowMode mode);
    engine::RectTransform* GetHost(Player::DetailsWindowMode mode) const;

    void OnBackButtonPressed(BackButtonEventArgs& args) override;
    bool ProcessInput() override;

    template <class V> static void Fields(V& v) {
        UIWindow::Fields(v);
        v("_content", &DetailsWindow::_content);
        v("_playerWindowModeHost", &DetailsWindow::_playerWindowModeHost, engine::MayBeAbsent);
        v("_roadmapModeHost", &DetailsWindow::_roadmapModeHost, engine::MayBeAbsent);
        v("_fullScreenModeHost", &DetailsWindow::_fullScreenModeHost, engine::MayBeAbsent);
    }

protected:
    void OnOpened() override { CurrentWindow = this; }
    void OnClicked() override { Close(); }

private:
    engine::Ref<engine::RectTransform> _content, _playerWindowModeHost, _roadmapModeHost, _fullScreenModeHost;
};

}  // namespace UI
