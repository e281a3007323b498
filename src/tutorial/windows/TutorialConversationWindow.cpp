#include "tutorial/windows/TutorialConversationWindow.h"

#include "core/text/LocalizationManager.h"
#include "engine/ui/animation/UiAnimator.h"
#include "engine/ui/files/LayoutClass.h"
#include "ui/framework/windows/UIManager.h"
#include "ui/framework/windows/WindowSample.h"

namespace UI::Tutorial {
namespace {

constexpr float Width = 460, WidthBesideWindow = 212;

const engine::LayoutClass<TutorialConversationWindow> tutorialConversationWindowClass{"TutorialConversationWindow"};
const WindowSample tutorialConversationSample{"TutorialConversationWindow", [] {
                                                  TutorialConversationWindow::Show(
                                                      TutorialConversationWindow::WindowLayout::LeftRightBottom,
                                                      {"tutorial.career.intro"});
                                              }};

}  // namespace

TutorialConversationWindow& TutorialConversationWindow::Show(WindowLayout layout,
                                                             const std::vector<std::string>& text) {
    std::vector<::Tutorial::LessonText> pages;
    for (const std::string& key : text) pages.push_back(LocalizationManager::Text(key));
    return Open(layout, std::move(pages), DEFAULT_TEXT_HEIGHT);
}

TutorialConversationWindow& TutorialConversationWindow::ShowWithControls(WindowLayout layout,
                                                                         std::vector<::Tutorial::LessonText> text) {
    return Open(layout, std::move(text), TextHeightWithControls);
}

TutorialConversationWindow& TutorialConversationWindow::ShowText(WindowLayout layout,
                                                                 std::vector<::Tutorial::LessonText> text) {
    return Open(layout, std::move(text), DEFAULT_TEXT_HEIGHT);
}

TutorialConversationWindow& TutorialConversationWindow::Open(WindowLayout layout,
                                                             std::vector<::Tutorial::LessonText> text,
                                                             float textHeight) {
    auto& window = UIManager::Open<TutorialConversationWindow>("TutorialConversationWindow", /*closeOthers*/ false,
                                                               "Cannot open ConversationWindow");
    MoveTo(window._places, static_cast<std::size_t>(layout), *window._panel);
    window._messageText = std::move(text);
    window._messageIndex = 0;
    window.Say(*window._messageLabel, window._messageText.at(0));
    window.SetWindowHeight(textHeight);
    window.SetNarrow(false);
    return window;
}

void TutorialConversationWindow::SetNarrow(bool isNarrow) {
    _panel->SetWidth(isNarrow ? WidthBesideWindow : Width);
    _coachPortrait->SetActive(!isNarrow);
}

void TutorialConversationWindow::SetWindowHeight(float height) {
    engine::LayoutWish wish = _textLayoutElement->Wish(engine::Axis::Y);
    wish.Min = height;
    _textLayoutElement->SetWish(engine::Axis::Y, wish);
}

void TutorialConversationWindow::OnClicked() {
    if (_messageIndex + 1 >= _messageText.size()) {
        Close();
        return;
    }
    Say(*_messageLabel, _messageText[++_messageIndex]);
    WindowAnimator().SetTrigger("Next");
}

}  // namespace UI::Tutorial
