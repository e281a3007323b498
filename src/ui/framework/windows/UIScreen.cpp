#include "ui/framework/windows/UIScreen.h"

#include "engine/ui/files/LayoutClass.h"

namespace UI {

const engine::LayoutClass<UIScreen> uiScreenClass{"UIScreen"};

void UIScreen::SetCurrentScreen(UIScreen* screen) {
    if (_currentScreen) _currentScreen->Object().SetActive(false);
    _currentScreen = screen;
    if (screen) screen->Object().SetActive(true);
    CurrentScreenChanged.Raise({screen});
}

std::string_view UIScreen::CurrentScreenId() {
    return _currentScreen ? std::string_view(_currentScreen->Id()) : std::string_view();
}

void UIScreen::Open() {
    SetCurrentScreen(this);
    OnOpened();
}

void UIScreen::Close() {
    _currentScreen = nullptr;
    Object().SetActive(false);
}

}  // namespace UI
