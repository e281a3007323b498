#include "tutorial/match/AdaptiveHintStep.h"

#include "core/session/Grid.h"
#include "data/profile/PlayerData.h"
#include "profile/controller/PlayerController.h"
#include "tutorial/TutorialManager.h"
#include "tutorial/windows/ShotCircleMessageWindow.h"

namespace Tutorial::Match {
namespace {
constexpr std::int32_t TrainingsBetweenHints = 3;
}

void AdaptiveHintStep::Explain(const std::string& text, ShotCircleGizmoTypes circle, std::string_view source) {
    using Window = UI::Tutorial::ShotCircleMessageWindow;
    Freeze();
    SpeakThrough(Window::Show(
        text, circle, /*dontDisplayAgainToggle*/ true,
        [this](bool dontDisplayAgain) { OnWindowClosed(dontDisplayAgain); }, source,
        Window::ShotCircleAnimationType::Top));
}

void AdaptiveHintStep::OnWindowClosed(bool dontDisplayAgain) {
    if (!TutorialManager::Instance->IsStepOpened(StepId())) return;  // the match has ended, unread

    PlayOn();
    CloseStepRequest();
    const Schedule schedule = GetSchedule();
    schedule.NextMatch =
        dontDisplayAgain ? -1 : Grid::PLC->PlayerData->Statistics.TrainingMatchesPlayed + TrainingsBetweenHints;
    ++schedule.ShowCount;
    Grid::PLC->SaveChangedHints();
}

}  // namespace Tutorial::Match
