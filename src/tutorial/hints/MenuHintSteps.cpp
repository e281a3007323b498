#include "tutorial/hints/MenuHintSteps.h"

#include "match/input/gamepad/JoystickInputController.h"
#include "tutorial/TutorialPointer.h"
#include "ui/screens/main/MainMenuToggle.h"
#include "ui/screens/main/MainScreen.h"

namespace Tutorial {

using Screens::MainScreen;

void OpenMainMenuStep::Guide() {
    MainScreen* mainScreen = MainScreen::Current();
    AutobugAssertation::IsNotNull(mainScreen, "mainScreen != null");
    if (mainScreen->IsMenuOpened()) mainScreen->HideMenu();  // otherwise the click would only close the menu
    TutorialPointer::Instance->PointTo(mainScreen->MenuButton());
    CompleteOn(MainScreen::MainMenuButtonClicked);
    SkipOn(UIWindow::WindowOpened);
}

void OpenFromMenuStep::Guide() {
    const MainScreen* mainScreen = MainScreen::Current();
    AutobugAssertation::IsNotNull(mainScreen, "mainScreen != null");
    const MainMenuToggle* entry = mainScreen->FindMenuToggle(_window);
    AutobugAssertation::IsNotNull(entry, "menuToggle != null");
    TutorialPointer::Instance->PointTo(*entry, _handOffset);
    // With a gamepad, the player may have to open other windows of the menu first, because its triggers go from one to
    // the next.
    WhileOpen += UIWindow::WindowOpened.Connect([this](const UI::WindowEventArgs& opened) {
        const bool isThere = opened.Window.Name() == _windowId;
        if (isThere || !JoystickInputController::IsGamepadActive()) End(isThere);
    });
    SkipOn(MainScreen::MainMenuButtonClicked);  // that click closes the menu
}

}  // namespace Tutorial
