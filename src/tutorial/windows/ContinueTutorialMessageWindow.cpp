#include "tutorial/windows/ContinueTutorialMessageWindow.h"

#include "core/text/LocalizationManager.h"
#include "engine/ui/files/LayoutClass.h"
#include "ui/framework/windows/UIManager.h"
#include "ui/framework/windows/WindowSample.h"

namespace UI::Tutorial {
namespace {

const engine::LayoutClass<ContinueTutorialMessageWindow> continueTutorialClass{"ContinueTutorialMessageWindow"};
const WindowSample continueTutorialSample{"ContinueTutorialMessageWindow", [] {
                                              ContinueTutorialMessageWindow::Show(
                                                  LocalizationManager::Text("continuetutorial.title"),
                                                  LocalizationManager::Text("continuetutorial.text"), nullptr, nullptr);
                                          }};

}  // namespace

ContinueTutorialMessageWindow& ContinueTutorialMessageWindow::Show(const std::string& title, const std::string& text,
                                                                   std::function<void()> yesCallback,
                                                                   std::function<void()> noCallback) {
    auto& window = UIManager::Open<ContinueTutorialMessageWindow>("ContinueTutorialMessageWindow", /*closeOthers*/ true,
                                                                  "continueTutorialMessageWindow != null");
    window._titleLabel->Set(title);
    window._textLabel->Set(text);
    window._yesCallback = std::move(yesCallback);
    window._noCallback = std::move(noCallback);
    return window;
}

void ContinueTutorialMessageWindow::Answer(std::function<void()> callback) {
    Close();
    if (callback) callback();
}

}  // namespace UI::Tutorial
