#include "tutorial/windows/LessonMessages.h"

#include "core/text/LocalizationManager.h"
#include "engine/ui/files/LayoutClass.h"
#include "match/input/gamepad/JoystickInputController.h"
#include "tutorial/TutorialPointer.h"
#include "ui/framework/windows/UIManager.h"
#include "ui/framework/windows/WindowSample.h"
#include "ui/screens/main/MainScreen.h"

namespace UI::Tutorial {
namespace {

const engine::LayoutClass<ShortMessageWindow> shortMessageWindowClass{"ShortMessageWindow"};
const engine::LayoutClass<AiMessageWindow> aiMessageWindowClass{"AiMessageWindow"};
const engine::LayoutClass<ServeMessageWindow> serveMessageWindowClass{"ServeMessageWindow"};
const engine::LayoutClass<AssistantMessageWindow> assistantMessageWindowClass{"AssistantMessageWindow"};
const engine::LayoutClass<TutorialStaminaMessage> tutorialStaminaMessageClass{"TutorialStaminaMessage"};

const WindowSample shortMessageSample{
    "TutorialShortMessageWindow", [] { ShortMessageWindow::Show(LocalizationManager::Text("tutorial.step3.main")); }};
const WindowSample aiMessageSample{
    "TutorialAgentButtonMessageWindow", [] {
        AiMessageWindow::Show("tutorial.adaptive.firstclick.ai.header", "tutorial.adaptive.firstclick.ai.case1",
                              "tutorial.adaptive.firstclick.ai.case2", "tutorial.adaptive.firstclick.ai.note");
    }};

}  // namespace

ShortMessageWindow& ShortMessageWindow::Show(::Tutorial::LessonText text) {
    auto& window =
        UIManager::Open<ShortMessageWindow>("TutorialShortMessageWindow", /*closeOthers*/ false, "window != null");
    window.Say(*window._messageLabel, std::move(text));
    // In the club's window the text must not cover the description of the place at the bottom.
    const bool isOverMenu = !UIManager::IsWindowOpened("ClubWindow");
    window._messageLabel->Object().Parent()->Get<engine::RectTransform>()->SetBottom(isOverMenu ? 12 : 250);
    window.LeaveCorner();
    const auto* screen = Screens::MainScreen::Current();
    if (screen && isOverMenu) {
        window._menu = screen->MenuButton().Object().Parent();
        window._menu->SetActive(false);
    }
    return window;
}

void ShortMessageWindow::LeaveCorner() {
    if (_menu) _menu->SetActive(true);
    _menu = nullptr;
}

AiMessageWindow& AiMessageWindow::Show(std::string_view header, std::string_view case1, std::string_view case2,
                                       std::string_view note) {
    auto& window = UIManager::Open<AiMessageWindow>("TutorialAgentButtonMessageWindow", /*closeOthers*/ false,
                                                    "Cannot open AiMessageWindow");
    window._headerText->Set(LocalizationManager::Text(header));
    window._caseOneText->Set(LocalizationManager::Text(case1));
    window._caseTwoText->Set(LocalizationManager::Text(case2));
    window._noteText->Set(LocalizationManager::Text(note));
    return window;
}

bool AiMessageWindow::ProcessInput() {
    if (JoystickInputController::IsKeyDown(GamepadKey::ButtonB)) OnClicked();
    return LessonWindow::ProcessInput();
}

ServeMessageWindow& ServeMessageWindow::Show() {
    return UIManager::Open<ServeMessageWindow>("TutorialServeMessageWindow", /*closeOthers*/ false,
                                               "Cannot open ServeMessageWindow");
}

AssistantMessageWindow& AssistantMessageWindow::Show() {
    return UIManager::Open<AssistantMessageWindow>("AssistantMessageWindow", /*closeOthers*/ true);
}

TutorialStaminaMessage& TutorialStaminaMessage::Show() {
    auto& window = UIManager::Open<TutorialStaminaMessage>("TutorialStaminaMessage", /*closeOthers*/ false,
                                                           "tutorialStaminaMessage != null");
    if (::TutorialPointer::Instance) ::TutorialPointer::Instance->Pause();
    return window;
}

void TutorialStaminaMessage::OnClosed() {
    if (::TutorialPointer::Instance) ::TutorialPointer::Instance->Resume();
}

}  // namespace UI::Tutorial
