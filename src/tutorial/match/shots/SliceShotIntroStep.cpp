#include "tutorial/match/shots/SliceShotIntroStep.h"

#include "core/session/Grid.h"
#include "engine/ui/files/LayoutClass.h"
#include "match/character/model/Character.h"
#include "match/input/gamepad/GamepadControls.h"
#include "match/physics/court/CourtAreas.h"
#include "presentation/club/EnviromentController.h"
#include "services/analytics/AnalyticsHelper.h"
#include "tutorial/LessonText.h"
#include "ui/framework/windows/WindowWaits.h"

namespace Tutorial::Match {
namespace {

constexpr glm::vec3 SlicePlayerPlace{0, 0, -5};

const engine::LayoutClass<SliceShotIntroStep> sliceShotIntroStepClass{"SliceShotIntroStep"};

}  // namespace

void SliceShotIntroStep::PlaceCharacters(Character& player, Character& coach) {
    player.SetPosition(SlicePlayerPlace);
    coach.SetPosition(Grid::ENV->CourtAreas().TopSideStartPointLeft->Position());
}

void SliceShotIntroStep::OnActivated() {
    LessonStep::OnActivated();
    PlaceCharacters(Player(), Coach());
}

engine::Routine SliceShotIntroStep::Waiting() {
    StepPauseIfNeeded();
    UIWindow& talk =
        OpenConversationWindowText(ConversationLayout::LeftRightBottom,
                                   {LessonText("tutorial.match.sliceintro", "tutorial.match.sliceintro.keyboard",
                                               "tutorial.match.sliceintro.gamepad", GamepadControls::SliceShot)});
    const WaitForShowing showing(talk);
    co_await showing;
}

void SliceShotIntroStep::OnClosing(bool) {
    Utilities::AnalyticsHelper::TutorialStep("SwipeSliceIntro");
}

void SliceShotIntroStep::OnAfterStepClose(bool) {
    DeactivateStep();
    StartLesson(TutorialStepId::MatchSlice);
}

}  // namespace Tutorial::Match
