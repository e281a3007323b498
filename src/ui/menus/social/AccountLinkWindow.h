#pragma once

#include <optional>

#include "engine/tasks/Task.h"
#include "engine/ui/graphics/Text.h"
#include "ui/framework/windows/UIWindow.h"

namespace UI {

enum class AccountLinkResult { Keep, Switch, Cancel };

/// Shown when the social account that the player wants to link belongs to another career: asks which of the two careers
/// to go on with.
class AccountLinkWindow : public UIWindow {
public:
    /// `authType` chooses the texts: "facebook", or empty for any other account. With `fake` the answer only completes
    /// GetResultAsync and changes nothing; but cancelling always logs out of the social network.
    static AccountLinkWindow& Show(std::string_view authType, std::string_view linkedPlayerName,
                                   std::string_view currentPlayerName, bool fake);

    /// The first answer. The task is cancelled when the window is shown again before the player has answered.
    engine::Task<AccountLinkResult> GetResultAsync() const { return _showTask->GetTask(); }

    void OnKeepClicked();
    void OnSwitchClicked();
    void OnCancelClicked();

    /// Neither the back button nor the gamepad's menu key closes the window.
    void OnBackButtonPressed(BackButtonEventArgs& args) override { args.IsHandled = true; }
    bool ProcessInput() override;

    template <class V> static void Fields(V& v) {
        UIWindow::Fields(v);
        v("_messageLabel", &AccountLinkWindow::_messageLabel);
        v("_linkedNameLabel", &AccountLinkWindow::_linkedNameLabel);
        v("_currentNameLabel", &AccountLinkWindow::_currentNameLabel);
        v("_keepHintLabel", &AccountLinkWindow::_keepHintLabel);
        v("_switchHintLabel", &AccountLinkWindow::_switchHintLabel);
        v("_buttonsPanel", &AccountLinkWindow::_buttonsPanel);
        v("_animationGo", &AccountLinkWindow::_animationGo);
        v("OnKeepClicked", &AccountLinkWindow::OnKeepClicked);
        v("OnSwitchClicked", &AccountLinkWindow::OnSwitchClicked);
        v("OnCancelClicked", &AccountLinkWindow::OnCancelClicked);
    }

private:
    void Init(std::string_view authType, std::string_view linkedPlayerName, std::string_view currentPlayerName);
    void Answer(AccountLinkResult result);
    engine::Routine KeepAccount();

    engine::Ref<engine::Text> _messageLabel, _linkedNameLabel, _currentNameLabel, _keepHintLabel, _switchHintLabel;
    engine::Ref<engine::SceneObject> _buttonsPanel, _animationGo;
    std::optional<engine::TaskSource<AccountLinkResult>> _showTask;
    bool _fake = false;
};

}  // namespace UI
