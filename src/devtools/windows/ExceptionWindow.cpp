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

ExceptionWindow& ExceptionWindow::Show(const std::string& title, const std::string& text, Callback callback,
                                       Options options) {
    auto& window = UIManager::Open<ExceptionWindow>("ExceptionWindow", /*closeOthers*/ false);
    window._title->Set(title);
    window._text->Set(text);
    window._text->Object().SetActive(!text.empty());
    window._customDescription->Set("");
    window._customDescription->SetInteractable(options.EnableTextInput);
    window._cancelButton->SetActive(options.DisplayCancelButton);
    window._callback = std::move(callback);
    window._useCustomTextAsBugName = options.UseCustomTextAsBugName;
    return window;
}

void ExceptionWindow::OnOpened() {
    Grid::SEC->SetGamePaused(true);
}

void ExceptionWindow::OnClosed() {
    Grid::SEC->SetGamePaused(false);
}

void ExceptionWindow::OnSendClicked() {
    const std::string typed = _customDescription->Get();
    const std::string text = _useCustomTextAsBugName ? typed : _text->Get() + "\n" + typed;
    Close();
    if (const Callback callback = std::exchange(_callback, nullptr)) callback(text);
}
