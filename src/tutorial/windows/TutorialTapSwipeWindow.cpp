#include "tutorial/windows/TutorialTapSwipeWindow.h"

#include "core/session/Grid.h"
#include "engine/ui/files/LayoutClass.h"
#include "profile/controller/PlayerController.h"
#include "ui/framework/windows/UIManager.h"

namespace UI::Tutorial {

const engine::LayoutClass<TutorialTapSwipeWindow> tutorialTapSwipeWindowClass{"TutorialTapSwipeWindow"};

TutorialTapSwipeWindow& TutorialTapSwipeWindow::Show() {
    return UIManager::Open<TutorialTapSwipeWindow>("TutorialTapSwipeWindow", /*closeOthers*/ false,
                                                   "tapSwipeWindow != null");
}

void TutorialTapSwipeWindow::Choose(TutorialMatchMode mode) {
    Grid::PLC->Hints().TutorialMatchMode = mode;
    Grid::PLC->SaveChangedHints();
    Close();
}

}  // namespace UI::Tutorial
