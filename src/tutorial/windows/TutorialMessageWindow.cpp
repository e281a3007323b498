#include "tutorial/windows/TutorialMessageWindow.h"

#include "core/text/LocalizationManager.h"
#include "engine/ui/files/LayoutClass.h"
#include "ui/framework/windows/UIManager.h"
#include "ui/framework/windows/WindowSample.h"

namespace UI::Tutorial {
namespace {

const engine::LayoutClass<TutorialMessageWindow> tutorialMessageWindowClass{"TutorialMessageWindow"};
const WindowSample tutorialMessageSample{"TutorialMessageWindow", [] {
                                             using enum TutorialMessageWindow::WindowLayout;
                                             TutorialMessageWindow::Show("tutorial.step.last.main", TopRight,
                                                                         TutorialMessageWindow::MessageButtons::All,
                                                                         /*isDisplayCoachPortrait*/ true);
                                         }};

}  // namespace

TutorialMessageWindow& TutorialMessageWindow::Show(std::string_view messageKey, WindowLayout layout,
                                                   MessageButtons messageButtons, bool isDisplayCoachPortrait) {
    auto& window = UIManager::Open<TutorialMessageWindow>("TutorialMessageWindow", /*closeOthers*/ false);
    window.Init(LocalizationManager::Text(messageKey), layout, messageButtons, isDisplayCoachPortrait);
    return window;
}

TutorialMessageWindow& TutorialMessageWindow::ShowText(::Tutorial::LessonText message, WindowLayout layout,
                                                       MessageButtons messageButtons) {
    auto& window = UIManager::Open<TutorialMessageWindow>("TutorialMessageWindow", /*closeOthers*/ false);
    window.Init(std::move(message), layout, messageButtons, /*isDisplayCoachPortrait*/ true);
    return window;
}

void TutorialMessageWindow::Init(::Tutorial::LessonText message, WindowLayout layout, MessageButtons buttons,
                                 bool isDisplayCoachPortrait) {
    const auto has = [flags = static_cast<int>(buttons)](MessageButtons button) {
        return (flags & static_cast<int>(button)) != 0;
    };
    MoveTo(_places, static_cast<std::size_t>(layout), *_panel);
    Say(*_messageLabel, std::move(message));
    _buttonsHost->SetActive(buttons != MessageButtons::None);
    _skipBtn->Object().SetActive(has(MessageButtons::SkipButton));
    _dontShowToggle->Object().SetActive(has(MessageButtons::DontShowToggle));
    _dontShowToggle->Set(false, /*notify*/ false);
    _coachPortrait->SetActive(isDisplayCoachPortrait);
}

}  // namespace UI::Tutorial
