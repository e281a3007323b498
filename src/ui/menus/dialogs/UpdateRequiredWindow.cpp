#include "ui/menus/dialogs/UpdateRequiredWindow.h"

#include "core/session/SessionController.h"
#include "data/catalogue/GameConfig.h"
#include "engine/ui/files/LayoutClass.h"
#include "ui/framework/blocking/LoadingCircleScript.h"
#include "ui/framework/windows/UIManager.h"
#include "ui/menus/services/Links.h"
#include "ui/screens/start/LoadingScreen.h"

namespace UI {

const engine::LayoutClass<UpdateRequiredWindow> updateRequiredWindowClass{"UpdateRequiredWindow"};

UpdateRequiredWindow& UpdateRequiredWindow::Show() {
    LoadingCircleScript::Hide();
    return UIManager::Open<UpdateRequiredWindow>("UpdateRequiredWindow", /*closeOthers*/ true);
}

void UpdateRequiredWindow::OnOkClicked() {
    // If a sheet is shown in place of the store's page, the player must be able to read it before the game ends.
    WhileEnabled += Links::Returned_E.Connect(&SessionController::Quit);
    Links::Open(GameConfig::StoreUrl());
    if (!UIManager::IsWindowOpened("ServiceSheet")) SessionController::Quit();
}

void UpdateRequiredWindow::OnEnable() {
    LoadingScreen::StopAnimation();
}

void UpdateRequiredWindow::OnDisable() {
    LoadingScreen::StartAnimation();
}

}  // namespace UI
