#include "tutorial/match/shots/ShotTimingIntroStep.h"

#include "core/session/Grid.h"
#include "engine/ui/files/LayoutClass.h"
#include "match/input/gamepad/GamepadControls.h"
#include "match/referee/Judge.h"
#include "match/referee/objectives/SwipeObjectives.h"
#include "services/analytics/AnalyticsHelper.h"
#include "tutorial/LessonText.h"
#include "ui/framework/windows/WindowWaits.h"

namespace Tutorial::Match {
namespace {

constexpr float TimingTextHeight = 160;

const engine::LayoutClass<ShotTimingIntroStep> shotTimingIntroStepClass{"ShotTimingIntroStep"};

}  // namespace

engine::Routine ShotTimingIntroStep::Waiting() {
    StepPauseIfNeeded();
    auto& talk = OpenConversationWindowText(
        ConversationLayout::LeftRightBottom,
        {LessonText("tutorial.match.swipetimingintro", "tutorial.match.swipetimingintro.keyboard",
                    "tutorial.match.swipetimingintro.gamepad", GamepadControls::TimedShot)});
    talk.SetWindowHeight(TimingTextHeight);
    Grid::JDG->AddObjective(std::make_shared<MatchObjectives::PerfectSwipeShotObjective>(
        IsMainTutorialMatch() ? PerfectSwipesInFirstLessons : PerfectSwipesElsewhere));
    const WaitForShowing showing(talk);
    co_await showing;
}

void ShotTimingIntroStep::OnClosing(bool) {
    Utilities::AnalyticsHelper::TutorialStep("SwipeTimingIntro");
}

void ShotTimingIntroStep::OnAfterStepClose(bool) {
    DeactivateStep();
    StartLesson(TutorialStepId::MatchSwipeTiming);
}

}  // namespace Tutorial::Match
