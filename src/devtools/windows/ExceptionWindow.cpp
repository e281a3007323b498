/*
 * Shows questions one at a time in a window that pauses the game while it is open. Show opens the
 * window, or queues the question if it is open already. OnClosed resumes the game and, if
 * questions wait, opens the window again for the oldest. OnSendClicked passes the typed text to
 * the question's callback.
 */
#include "devtools/windows/ExceptionWindow.h"

#include "core/session/Grid.h"
#include "core/session/SessionController.h"
#include "engine/ui/files/LayoutClass.h"
#include "ui/framework/windows/UIManager.h"
#include "ui/framework/windows/WindowSample.h"

namespace {

const engine::LayoutClass<ExceptionWindow> exceptionWindowClass{"ExceptionWindow"};

const UI::WindowSample exceptionSample{"ExceptionWindow", [] {
                                           ExceptionWindow::Show("Bug Report", "The ball went through the net.",
                                                                 /*callback*/ nullptr, {});
                                       }};

}  // namespace

void ExceptionWindow::Show(std::string title, std::string text, Callback callback, Options options) {
    Question question{std::move(title), std::move(text), std::move(callback), options};
    // The cast also gives null when no such window is open, which leads to opening one.
    if (auto* open = dynamic_cast<ExceptionWindow*>(UIManager::GetOpenedWindow("ExceptionWindow"))) {
        open->_waiting.push_back(std::move(question));
    } else {
        UIManager::Open<ExceptionWindow>("ExceptionWindow", /*closeOthers*/ false).Ask(std::move(question));
    }
}

void ExceptionWindow::Ask(Question question) {
    _question = std::move(question);
    _title->Set(_question.Title);
    _text->Set(_question.Text);
    _text->Object().SetActive(!_question.Text.empty());
    _customDescription->Set("");
    _customDescription->SetInteractable(_question.Options.EnableTextInput);
    _cancelButton->SetActive(_question.Options.DisplayCancelButton);
}

void ExceptionWindow::OnOpened() {
    Grid::SEC->SetGamePaused(true);
}

void ExceptionWindow::OnClosed() {
    Grid::SEC->SetGamePaused(false);
    if (_waiting.empty()) return;

    Open();
    // Moves the question out of the queue first, and only then removes the emptied entry.
    Ask(std::move(_waiting.front()));
    _waiting.pop_front();
}

void ExceptionWindow::OnSendClicked() {
    const std::string typed = _customDescription->Get();
    // Copies the answer before Close, since OnClosed may put the next question into _question and
    // clear the text field.
    const Question answered = _question;
    Close();
    // The callback may be null, as in the sample above.
    if (answered.Callback)
        answered.Callback(answered.Options.UseCustomTextAsBugName ? typed : answered.Text + "\n" + typed);
}
