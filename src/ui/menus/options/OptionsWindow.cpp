#include "ui/menus/options/OptionsWindow.h"

#include "core/session/Grid.h"
#include "profile/controller/PlayerController.h"
#include "ui/framework/windows/UIManager.h"
#include "ui/screens/main/MainScreen.h"

namespace UI::Options {

const engine::LayoutClass<OptionsWindow> optionsWindowClass{"OptionsWindow"};

OptionsWindow& OptionsWindow::Show() {
    return UIManager::Open<OptionsWindow>("OptionsUI", /*closeOthers*/ true, "Cannot open OptionsWindow");
}

void OptionsWindow::OnBackButtonPressed(BackButtonEventArgs& args) {
    if (auto* screen = Screens::MainScreen::Current()) screen->HideMenu();
    args.IsHandled = true;
}

void OptionsWindow::OnClosed() {
    Grid::PLC->SaveHintsData();
}

}  // namespace UI::Options
