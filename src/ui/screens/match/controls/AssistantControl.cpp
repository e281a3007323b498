#include "ui/screens/match/controls/AssistantControl.h"

#include "ai/assistant/AssistantAI.h"
#include "core/session/Grid.h"
#include "core/types/GameplayExtentions.h"
#include "engine/ui/files/LayoutClass.h"
#include "match/character/model/Character.h"
#include "match/referee/Judge.h"
#include "services/analytics/AnalyticsHelper.h"
#include "tutorial/assistant/AdaptiveTutorialController.h"
#include "ui/screens/match/ScoreTextUIController.h"

namespace UI::Match {

namespace {

constexpr float AssistantHintFadeSeconds = 0.25f;

const engine::LayoutClass<AssistantControl> assistantControlClass{"AssistantControl"};

}  // namespace

void AssistantControl::OnEnable() {
    _toggle->Set(::Tutorial::AdaptiveTutorialController::IsAssistantActive(), /*notify*/ false);
    SetBlinking(false);
    WhileEnabled += Judge::Goal_E.Connect(this, &AssistantControl::OnGoal);
}

void AssistantControl::OnToggleChanged(bool isOn) {
    Utilities::AnalyticsHelper::TurnHints(isOn);
    ::Tutorial::AdaptiveTutorialController::SetAssistantActive(isOn);
    ScoreTextUIController& hints = *ScoreTextUIController::Instance;
    hints.SetBottomHintTextKey(isOn ? "match.assistant.on" : "match.assistant.off");
    hints.ShowBottomHint(/*dontStopWhenHit*/ false, /*isHideTextOnPlayerInput*/ false, AssistantHintFadeSeconds);
}

void AssistantControl::OnGoal(const GoalEventArgs& goal) {
    if (!IsTop(goal.GoalOfPlayer) || _toggle->IsOn()) return;

    const AssistantAI* assistant = Grid::JDG->BottomPlayer->AssistantAI();
    if (assistant && (assistant->IsSendMoveSuggestion || assistant->IsSendShotSuggestion)) SetBlinking(true);
}

void AssistantControl::SetBlinking(bool isBlinking) const {
    auto& animator = *Object().Get<engine::UiAnimator>();
    animator.ResetTrigger(isBlinking ? "Reset" : "Blink");
    animator.SetTrigger(isBlinking ? "Blink" : "Reset");
}

}  // namespace UI::Match
