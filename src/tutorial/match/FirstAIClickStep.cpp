#include "tutorial/match/FirstAIClickStep.h"

#include "engine/ui/files/LayoutClass.h"
#include "tutorial/windows/LessonMessages.h"
#include "ui/framework/windows/WindowWaits.h"
#include "ui/screens/match/MatchScreen.h"
#include "ui/screens/match/controls/AIAgentUI.h"

namespace Tutorial::Match {
namespace {
const engine::LayoutClass<FirstAIClickStep> firstAIClickStepClass{"FirstAIClickStep"};
}

MatchActionButton& FirstAIClickStep::ButtonOf(const Screens::MatchScreen& screen) const {
    return screen.AgentButton();
}

engine::Routine FirstAIClickStep::Waiting() {
    StepPauseIfNeeded();
    auto& message = UI::Tutorial::AiMessageWindow::Show(
        "tutorial.adaptive.firstclick.ai.header", "tutorial.adaptive.firstclick.ai.case1",
        "tutorial.adaptive.firstclick.ai.case2", "tutorial.adaptive.firstclick.ai.note");
    SpeakThrough(message);
    WhileOpen += message.Closed.Connect([this] { CloseStepRequest(); });
    const WaitForShowing showing(message);
    co_await showing;
}

}  // namespace Tutorial::Match
