#include "tutorial/match/TapSwipeStep.h"

#include "engine/ui/files/LayoutClass.h"
#include "tutorial/TutorialSteps.h"
#include "tutorial/windows/TutorialTapSwipeWindow.h"

namespace Tutorial::Match {
namespace {
const engine::LayoutClass<TapSwipeStep> tapSwipeStepClass{"TapSwipeStep"};
}

void TapSwipeStep::DoOpenStep() {
    WhileOpen += UI::Tutorial::TutorialTapSwipeWindow::Show().Closed.Connect([this] { CloseStepRequest(); });
}

void TapSwipeStep::OnAfterStepClose(bool) {
    TutorialSteps::MatchShots()->ActivateStep();
}

}  // namespace Tutorial::Match
