#include "ui/menus/help/TutorialGameplayVideoWindow.h"

#include "engine/ui/files/LayoutClass.h"
#include "ui/framework/windows/UIManager.h"
#include "ui/menus/help/VideoController.h"

namespace UI {

const engine::LayoutClass<TutorialGameplayVideoWindow> tutorialGameplayVideoWindowClass{"TutorialGameplayVideoWindow"};

TutorialGameplayVideoWindow& TutorialGameplayVideoWindow::Show() {
    auto& window = UIManager::Open<TutorialGameplayVideoWindow>("TutorialGameplayVideoWindow", /*closeOthers*/ false,
                                                                "window != null");
    window._film->Rewind();
    window._film->Play();
    return window;
}

}  // namespace UI
