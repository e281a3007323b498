#include "tutorial/match/serve/ServeOutroStep.h"

#include "ai/wall/WallAI.h"
#include "core/runtime/IBugReportService.h"
#include "core/session/Grid.h"
#include "engine/ui/files/LayoutClass.h"
#include "match/character/model/Character.h"
#include "match/referee/Judge.h"
#include "services/analytics/AnalyticsHelper.h"
#include "services/analytics/FacebookUtility.h"
#include "tutorial/TutorialManager.h"
#include "tutorial/windows/LessonMessages.h"
#include "tutorial/windows/TutorialControlsWindow.h"
#include "ui/framework/blocking/FullScreenBlocker.h"
#include "ui/framework/windows/UIManager.h"
#include "ui/framework/windows/WindowWaits.h"
#include "ui/screens/match/MatchScreen.h"
#include "ui/screens/match/controls/AssistantControl.h"

namespace Tutorial::Match {
namespace {

const engine::LayoutClass<ServeOutroStep> serveOutroStepClass{"ServeOutroStep"};

void HighlightAssistant(bool isOn) {
    if (const auto* screen = Screens::MatchScreen::Current()) screen->AssistantControl().Highlight().SetActive(isOn);
}

}  // namespace

engine::Routine ServeOutroStep::Waiting() {
    StepPauseIfNeeded();
    auto& controls = UI::Tutorial::TutorialControlsWindow::Show();
    SpeakThrough(controls);
    const WaitForShowing showing(controls);
    co_await showing;

    WhileOpen += controls.Closed.Connect([this] { Start(ShowTieBreakMessage()); });
    UIManager::AddInputProcessor(*this, InputLayer::Screens);
}

engine::Routine ServeOutroStep::ShowTieBreakMessage() {
    const UI::FullScreenBlocker blocker("Show message");
    auto& talk = UI::Tutorial::TutorialConversationWindow::Show(ConversationLayout::LeftRightBottom,
                                                                {"tutorial.match.serveoutro"});
    SpeakThrough(talk);
    WhileOpen += talk.Closed.Connect([this] { Start(ShowAssistantMessage()); });
    const WaitForShowing showing(talk);
    co_await showing;
}

engine::Routine ServeOutroStep::ShowAssistantMessage() {
    const UI::FullScreenBlocker blocker("Show hints message");
    HighlightAssistant(true);
    auto& message = UI::Tutorial::AssistantMessageWindow::Show();
    _assistantMessage = &message;
    SpeakThrough(message);
    WhileOpen += message.Clicked.Connect([this] { OnAssistantMessageClicked(); });
    WhileOpen += message.Closed.Connect([this] { OnAssistantMessageClicked(); });  // by its button
    const WaitForShowing showing(message);
    co_await showing;
}

void ServeOutroStep::OnAssistantMessageClicked() {
    _assistantMessage = nullptr;
    CloseStepRequest();
}

bool ServeOutroStep::ProcessInput() {
    if (!_assistantMessage || !UI::Tutorial::LessonWindow::IsAnswered(Object())) return false;

    OnAssistantMessageClicked();
    return true;
}

void ServeOutroStep::OnClosing(bool) {
    Utilities::AnalyticsHelper::TutorialStep("TrainingMatchIntro");
    FacebookUtility::LogTutorialCompleteBasicMovements();
    if (Grid::JDG->TopPlayer) {
        CoachWall().RecoveryPointType = WallAI::RecoveryPointsType::Mixed;
        CoachWall().TargetShotPointType = WallAI::TargetShotPointsType::SidePoints;
    } else {
        Grid::BugReporter->SendAutoReport("TopPlayer is null when close match ServeOutro step");
    }
    TutorialManager::IsTutorialMatch = true;
    HighlightAssistant(false);
}

void ServeOutroStep::OnAfterStepClose(bool) {
    DeactivateStep();
    if (!IsMatchOver()) Grid::JDG->PlayIfRequested();
}

}  // namespace Tutorial::Match
