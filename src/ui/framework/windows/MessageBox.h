#pragma once

#include <functional>
#include <string>

#include "engine/ui/controls/Button.h"
#include "engine/ui/controls/ScrollView.h"
#include "engine/ui/graphics/Text.h"
#include "ui/framework/windows/UIWindow.h"

namespace UI {

enum class MessageBoxButtons { Ok = 1, Yes = 2, No = 4, Cancel = 8, Retry = 16, YesNo = 6, YesNoCancel = 14 };

constexpr MessageBoxButtons operator|(MessageBoxButtons a, MessageBoxButtons b) {
    return static_cast<MessageBoxButtons>(static_cast<int>(a) | static_cast<int>(b));
}

/// The one window for every simple notice or question. A button closes it and then runs a callback: Ok, Yes and Retry
/// run the first, No the second, Cancel none. The back button does nothing.
///
/// If it is shown again while it is open, the earlier callbacks are dropped: so a routine must wait for its closing,
/// not for one of them.
class MessageBox : public UIWindow {
public:
    using Callback = std::function<void()>;

    static MessageBox& Show(std::string title, std::string text, MessageBoxButtons buttons, Callback yesCallback,
                            Callback noCallback, bool closeOtherWindows);
    /// Shows a notice with an Ok button, and closes the other windows.
    static MessageBox& Show(std::string title, std::string text, Callback callback = {});
    /// Shows a question with the buttons Yes and No.
    static MessageBox& Show(std::string title, std::string text, Callback yesCallback, Callback noCallback,
                            bool closeOtherWindows);
    /// Shows a question whose Yes costs the player something: No is the bright answer, and the one that Return gives.
    /// The other windows stay open.
    static MessageBox& ShowWarning(std::string title, std::string text, Callback yesCallback, Callback noCallback);

    void OnOkClicked() { Answer(_yesCallback); }
    void OnYesClicked() { Answer(_yesCallback); }
    void OnNoClicked() { Answer(_noCallback); }
    void OnCancelClicked() { Answer({}); }

    void OnBackButtonPressed(BackButtonEventArgs& args) override { args.IsHandled = true; }

    template <class V> static void Fields(V& v) {
        UIWindow::Fields(v);
        v("_titleLabel", &MessageBox::_titleLabel);
        v("_textLabel", &MessageBox::_textLabel);
        v("_textScroll", &MessageBox::_textScroll);
        v("_answers", &MessageBox::_answers);
        v("_warningAnswers", &MessageBox::_warningAnswers);
        v("_okButton", &MessageBox::_okButton);
        v("_yesButton", &MessageBox::_yesButton);
        v("_noButton", &MessageBox::_noButton);
        v("_cancelButton", &MessageBox::_cancelButton);
        v("_retryButton", &MessageBox::_retryButton);
        v("OnOkClicked", &MessageBox::OnOkClicked);
        v("OnYesClicked", &MessageBox::OnYesClicked);
        v("OnNoClicked", &MessageBox::OnNoClicked);
        v("OnCancelClicked", &MessageBox::OnCancelClicked);
    }

private:
    void ShowButtons(MessageBoxButtons buttons) const;
    /// Takes the callback by value, because the callback may show the box again, which replaces the stored ones.
    void Answer(Callback callback);

    engine::Ref<engine::Text> _titleLabel, _textLabel;
    engine::Ref<engine::ScrollView> _textScroll;
    engine::Ref<engine::SceneObject> _answers, _warningAnswers;
    engine::Ref<engine::Button> _okButton, _yesButton, _noButton, _cancelButton, _retryButton;
    Callback _yesCallback, _noCallback;
};

}  // namespace UI
