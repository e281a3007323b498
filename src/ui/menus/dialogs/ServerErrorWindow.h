#pragma once

#include <optional>
#include <string_view>

#include "core/types/ErrorCode.h"
#include "engine/ui/graphics/Text.h"
#include "ui/framework/windows/UIWindow.h"

namespace UI {

/// Tells that a request or a load has failed, and pauses the game until it is answered.
class ServerErrorWindow : public UIWindow {
public:
    static constexpr std::string_view WindowName = "ServerErrorWindow";

    /// The full stop: it ends whatever holds the interface, closes all other windows, and its button reloads the game.
    static ServerErrorWindow& Show(Networking::ErrorCode errorCode, std::string_view errorMessage);

    /// For who opens the window himself to offer another try, and then waits until it has closed. The texts are those
    /// of the code; the message is not shown.
    void Init(Networking::ErrorCode errorCode, std::string_view errorMessage, bool reloadGame, bool allowCancel);

    /// Puts the server's own words in place of the code's description.
    void ShowReason(std::string_view reason) const;

    /// From the closing until the next Init.
    bool IsCanceled = false;

    void OnOkClicked();
    void OnCancelClicked();

    /// An error wants an answer.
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
    std::optional<bool> _gameWasPaused;  // only while the pause is this window's
};

}  // namespace UI
