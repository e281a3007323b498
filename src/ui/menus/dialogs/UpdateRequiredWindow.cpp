#include "ui/menus/dialogs/UpdateRequiredWindow.h"

#include "core/session/SessionController.h"
#include "data/catalogue/GameConfig.h"
#include "engine/platform/App.h"
#include "engine/ui/files/LayoutClass.h"
#include "ui/framework/blocking/LoadingCircleScript.h"
#include "ui/framework/windows/UIManager.h"
#include "ui/screens/start/LoadingScreen.h"

namespace UI {

const engine::LayoutClass<UpdateRequiredWindow> updateRequiredWindowClass{"UpdateRequiredWindow"};

UpdateRequiredWindow& UpdateRequiredWindow::Show() {
    LoadingCircleScript::Hide();
    return UIManager::Open<UpdateRequiredWindow>("UpdateRequiredWindow", /*closeOthers*/ true);
}

void UpdateRequiredWindow::OnOkClicked() {
    engine::App::OpenLink(GameConfig::StoreUrl());
    SessionController::Quit();
}

void UpdateRequiredWindow::OnEnable() {
    LoadingScreen::StopAnimation();
}

void UpdateRequiredWindow::OnDisable() {
    LoadingScreen::StartAnimation();
}

}  // namespace UI
