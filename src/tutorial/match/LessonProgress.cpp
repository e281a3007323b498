#include "tutorial/match/LessonProgress.h"

#include <algorithm>

#include "core/runtime/CoroutineRunner.h"
#include "core/session/Grid.h"
#include "profile/controller/PlayerController.h"
#include "tutorial/TutorialManager.h"
#include "tutorial/match/LessonStep.h"
#include "tutorial/match/MatchIntroStep.h"
#include "ui/framework/blocking/FullScreenBlocker.h"
#include "ui/framework/blocking/LastView.h"

namespace Tutorial::Match {
namespace {

using Id = TutorialStepId;

/// The steps with which the lessons begin, in their order.
constexpr Id FirstSteps[] = {Id::MatchSwipeShots, Id::MatchSwipeTimingIntro,
                             Id::MatchLob,        Id::MatchSetRecoveryPointsIntro,
                             Id::MatchServeIntro, Id::MatchServeOutro};

engine::Routine BeginMatch() {
    const UI::FullScreenBlocker blocker("Skip lessons");
    const UI::LastView::Hold viewBefore;
    LessonStep::BreakOff();
    MatchIntroStep::RestartAsTraining();
    co_await engine::NextStep{};

    LessonProgress::OnLessonBegins(Id::MatchServeOutro);
    TutorialManager::Instance->GetStepWithId(Id::MatchServeOutro)->Open();
}

}  // namespace

TutorialStepId LessonProgress::Next() {
    if (TutorialManager::IsTutorialComplete) return Id::MatchSwipeShots;

    const auto isToDo = [](Id id) { return !Grid::PLC->IsTutorialStepDisabled(static_cast<std::int32_t>(id)); };
    const auto* next = std::ranges::find_if(FirstSteps, isToDo);
    return next == std::end(FirstSteps) ? Id::MatchServeOutro : *next;
}

void LessonProgress::GoOn() {
    const Id next = Next();
    TutorialBasicStep& lesson = *TutorialManager::Instance->GetStepWithId(next);
    const bool isExercise = next == Id::MatchSwipeShots || next == Id::MatchLob;
    isExercise ? lesson.ActivateStep() : lesson.Open();
}

void LessonProgress::SkipToMatch() {
    Utilities::CoroutineRunner::StartCoroutine(BeginMatch());
}

void LessonProgress::OnLessonBegins(TutorialStepId id) {
    const auto* lesson = std::ranges::find(FirstSteps, id);
    if (lesson == std::end(FirstSteps) || TutorialManager::IsTutorialComplete ||
        !TutorialBasicStep::IsMainTutorialMatch())
        return;

    std::for_each(std::begin(FirstSteps), lesson,
                  [](Id done) { Grid::PLC->DisableTutorialStep(static_cast<std::int32_t>(done)); });
    Grid::PLC->SaveHintsData();
}

}  // namespace Tutorial::Match
