#include "ui/menus/dialogs/DeviceNotSupportedWindow.h"

#include "engine/platform/App.h"
#include "engine/ui/files/LayoutClass.h"
#include "ui/framework/windows/UIManager.h"

namespace UI {

const engine::LayoutClass<DeviceNotSupportedWindow> deviceNotSupportedWindowClass{"DeviceNotSupportedWindow"};

void DeviceNotSupportedWindow::Show() {
    UIManager::OpenWindow("DeviceNotSupportedWindow", /*closeOthers*/ true);
}

void DeviceNotSupportedWindow::OnOkCicked() {
    engine::App::Quit();
}

}  // namespace UI
