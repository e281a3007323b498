#include "tutorial/windows/TutorialConversationWindow.h"

#include <algorithm>

#include "core/text/LocalizationManager.h"
#include "engine/base/Utf8.h"
#include "engine/ui/animation/UiAnimator.h"
#include "engine/ui/files/LayoutClass.h"
#include "ui/framework/windows/UIManager.h"
#include "ui/framework/windows/WindowSample.h"
#include "ui/screens/match/MatchScreen.h"

namespace UI::Tutorial {
namespace {

constexpr float SecondsToNotice = 2, LettersReadInSecond = 12, ShortestTalk = 6;
constexpr float Width = 460, WidthBesideWindow = 212;
// A Japanese character says as much as several letters.
constexpr char32_t FirstJapanese = 0x3000;
constexpr std::size_t LettersInJapanese = 3;

const engine::LayoutClass<TutorialConversationWindow> tutorialConversationWindowClass{"TutorialConversationWindow"};
const WindowSample tutorialConversationSample{"TutorialConversationWindow", [] {
                                                  TutorialConversationWindow::Show(
                                                      TutorialConversationWindow::WindowLayout::LeftRightBottom,
                                                      {"tutorial.career.intro"});
                                              }};

}  // namespace

TutorialConversationWindow& TutorialConversationWindow::Show(WindowLayout layout,
                                                             const std::vector<std::string>& text) {
    std::vector<std::string> pages;
    for (const std::string& key : text) pages.push_back(LocalizationManager::Text(key));
    return Open(layout, std::move(pages), DEFAULT_TEXT_HEIGHT);
}

TutorialConversationWindow& TutorialConversationWindow::ShowWithControls(WindowLayout layout,
                                                                         std::vector<std::string> text) {
    return Open(layout, std::move(text), TextHeightWithControls);
}

TutorialConversationWindow& TutorialConversationWindow::ShowText(WindowLayout layout, std::vector<std::string> text) {
    return Open(layout, std::move(text), DEFAULT_TEXT_HEIGHT);
}

TutorialConversationWindow& TutorialConversationWindow::Open(WindowLayout layout, std::vector<std::string> text,
                                                             float textHeight) {
    auto& window = UIManager::Open<TutorialConversationWindow>("TutorialConversationWindow", /*closeOthers*/ false,
                                                               "Cannot open ConversationWindow");
    // On the court the player stands at the bottom, and the coach speaks of them.
    const bool isOnCourt = Screens::MatchScreen::Current() != nullptr;
    if (layout == WindowLayout::LeftRightBottom && isOnCourt) layout = WindowLayout::LeftRightTop;
    MoveTo(window._places, static_cast<std::size_t>(layout), *window._panel);
    window._messageText = std::move(text);
    window._messageIndex = 0;
    window._messageLabel->Set(window._messageText.at(0));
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

float TutorialConversationWindow::SecondsToRead() const {
    std::size_t letters = 0;
    for (const std::string& page : _messageText) {
        for (const char32_t character : engine::Utf8::Decode(page))
            letters += character < FirstJapanese ? 1 : LettersInJapanese;
    }
    return std::max(ShortestTalk, SecondsToNotice + static_cast<float>(letters) / LettersReadInSecond);
}

void TutorialConversationWindow::OnClicked() {
    if (_messageIndex + 1 >= _messageText.size()) {
        Close();
        return;
    }
    _messageLabel->Set(_messageText[++_messageIndex]);
    WindowAnimator().SetTrigger("Next");
}

}  // namespace UI::Tutorial
