#pragma once

#include <optional>
#include <string_view>

#include "core/types/ErrorCode.h"
#include "engine/ui/graphics/Text.h"
#include "ui/framework/windows/UIWindow.h"

namespace UI {

/// Tells that a request or a load has failed, and pauses the game until the player has answered.
class ServerErrorWindow : public UIWindow {
public:
    static constexpr std::string_view WindowName = "ServerErrorWindow";

    /// For a failure after which the game cannot go on: releases whatever blocks the interface and closes all other
    /// windows. The button reloads the game.
    static ServerErrorWindow& Show(Networking::ErrorCode errorCode, std::string_view errorMessage);

    /// Fills the window, for a caller that opens it to offer another try, and then waits until it has closed. The texts
    /// are those of the error code; `errorMessage` is not shown.
    void Init(Networking::ErrorCode errorCode, std::string_view errorMessage, bool reloadGame, bool allowCancel);

    /// Shows the server's own words in place of the code's description.
    void ShowReason(std::string_view reason) const;

    /// Whether the player has cancelled; kept from the closing until the next Init.
    bool IsCanceled = false;

    void OnOkClicked();
    void OnCancelClicked();

    /// Does nothing: the player must choose one of the buttons.
    void OnBackButtonPressed(BackButtonEventArgs& args) override { args.IsHandled = true; }

    template <class V> static void Fields(V& v) {
        UIWindow::Fields(v);
        v("_titleLabel", &ServerErrorWindow::_titleLabel);
        v("_descriptionLabel", &ServerErrorWindow::_descriptionLabel);
        v("_actionLabel", &ServerErrorWindow::_actionLabel);
        v("_cancelButton", &ServerErrorWindow::_cancelButton);
        v("OnOkClicked", &ServerErrorWindow::OnOkClicked);
        v("OnCancelClicked", &ServerErrorWindow::OnCancelClicked);
    }

protected:
    void OnEnable() override;
    void OnDisable() override;
    void OnClosed() override;

private:
    void RestorePause();

    engine::Ref<engine::Text> _titleLabel, _descriptionLabel, _actionLabel;
    engine::Ref<engine::SceneObject> _cancelButton;
    Networking::ErrorCode _errorCode = Networking::ErrorCode::NoError;
    bool _isReloadDue = false;
    std::optional<bool> _gameWasPaused;  // set only while this window pauses the game
};

}  // namespace UI
