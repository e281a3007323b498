#include "ui/framework/windows/MessageBox.h"

#include "core/text/LocalizationManager.h"
#include "engine/ui/files/LayoutClass.h"
#include "ui/framework/windows/UIManager.h"
#include "ui/framework/windows/WindowSample.h"

namespace UI {
namespace {

const engine::LayoutClass<MessageBox> messageBoxClass{"MessageBox"};

const WindowSample questionSample{"MessageBox", [] {
                                      MessageBox::Show(LocalizationManager::Text("window.exit.title"),
                                                       LocalizationManager::Text("window.exit.description"), {}, {},
                                                       /*closeOtherWindows*/ true);
                                  }};

const WindowSample warningSample{"MessageBox/warning", [] {
                                     MessageBox::ShowWarning(LocalizationManager::Text("leavematch.title"),
                                                             LocalizationManager::Text("leavematch.text.league"), {},
                                                             {});
                                 }};

const WindowSample longMessageSample{"MessageBox/long", [] {
                                         std::string text;
                                         for (int i = 0; i < 40; ++i) text += "A long text can be scrolled. ";
                                         MessageBox::Show("The rules of the club", text, MessageBoxButtons::YesNoCancel,
                                                          {}, {}, /*closeOtherWindows*/ true);
                                     }};

}  // namespace

MessageBox& MessageBox::Show(std::string title, std::string text, MessageBoxButtons buttons, Callback yesCallback,
                             Callback noCallback, bool closeOtherWindows) {
    auto& box = UIManager::Open<MessageBox>("MessageBox", closeOtherWindows);
    box._titleLabel->Object().SetActive(!title.empty());
    box._titleLabel->Set(std::move(title));
    box._textLabel->Set(std::move(text));
    box._yesCallback = std::move(yesCallback);
    box._noCallback = std::move(noCallback);
    box.ShowButtons(buttons);
    box._textScroll->SetPosition(engine::Axis::Y, 1);
    return box;
}

MessageBox& MessageBox::Show(std::string title, std::string text, Callback callback) {
    return Show(std::move(title), std::move(text), MessageBoxButtons::Ok, std::move(callback), {},
                /*closeOtherWindows*/ true);
}

MessageBox& MessageBox::Show(std::string title, std::string text, Callback yesCallback, Callback noCallback,
                             bool closeOtherWindows) {
    return Show(std::move(title), std::move(text), MessageBoxButtons::YesNo, std::move(yesCallback),
                std::move(noCallback), closeOtherWindows);
}

MessageBox& MessageBox::ShowWarning(std::string title, std::string text, Callback yesCallback, Callback noCallback) {
    MessageBox& box = Show(std::move(title), std::move(text), std::move(yesCallback), std::move(noCallback),
                           /*closeOtherWindows*/ false);
    box._answers->SetActive(false);
    box._warningAnswers->SetActive(true);
    return box;
}

void MessageBox::ShowButtons(MessageBoxButtons buttons) const {
    _answers->SetActive(true);
    _warningAnswers->SetActive(false);
    const auto show = [buttons](const engine::Ref<engine::Button>& button, MessageBoxButtons flag) {
        button->Object().SetActive((buttons | flag) == buttons);
    };
    show(_okButton, MessageBoxButtons::Ok);
    show(_yesButton, MessageBoxButtons::Yes);
    show(_noButton, MessageBoxButtons::No);
    show(_cancelButton, MessageBoxButtons::Cancel);
    show(_retryButton, MessageBoxButtons::Retry);
}

void MessageBox::Answer(Callback callback) {
    Close();
    if (callback) callback();
}

}  // namespace UI
