#include "ui/menus/help/SupportWindow.h"

#include "backend/requests/Backend.h"
#include "core/session/Grid.h"
#include "engine/ui/files/LayoutClass.h"
#include "profile/controller/PlayerController.h"
#include "ui/framework/windows/UIManager.h"

namespace UI::Help {

const engine::LayoutClass<SupportWindow> supportWindowClass{"SupportWindow"};

SupportWindow& SupportWindow::Show() {
    auto& window = UIManager::Open<SupportWindow>("SupportWindow", /*closeOthers*/ true);
    window._descriptionField->Set("");
    window.OnDescriptionChanged();
    return window;
}

void SupportWindow::OnSendClicked() {
    Close();
    Grid::PLC->SendSupportMessageAsync(_descriptionField->Get(), "Support", Grid::BE->parse_RecFile);
}

}  // namespace UI::Help
