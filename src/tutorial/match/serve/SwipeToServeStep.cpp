#include "tutorial/match/serve/SwipeToServeStep.h"

#include "core/diagnostics/Log.h"
#include "engine/ui/files/LayoutClass.h"
#include "match/input/gestures/Court.h"
#include "match/referee/strike/ServeGame.h"
#include "services/analytics/AnalyticsHelper.h"
#include "tutorial/match/serve/ServePlaces.h"
#include "tutorial/match/serve/TossMoment.h"

namespace Tutorial::Match {
namespace {
const engine::LayoutClass<SwipeToServeStep> swipeToServeStepClass{"SwipeToServeStep"};
}

engine::Routine SwipeToServeStep::Waiting() {
    co_await WaitForPerfectToss();
    if (!IsTossAtItsBest()) {
        CloseStepRequest();
        co_return;
    }

    StepPauseIfNeeded();
    ServePlaces::HighlightTarget();
    Demonstrate([] { ServePlaces::ShowServeSwipe(/*height*/ 0); });
    LetPlay();
    WhileOpen += Court::CourtSwipeEnd_E.Connect([this] { CloseStepRequest(); });
    // The serve can also be struck with the keyboard. The game must go on then, too.
    WhileOpen += ServeGame::MiniGameUpdate_E.Connect([this](const ServeGame::MiniGameUpdateEventArgs& update) {
        if (update.Status == ServeMiniGameStatus::End) CloseStepRequest();
    });
}

bool SwipeToServeStep::OnCourtTouching(CourtTouchingEventArgs& touch) {
    touch.Cancel |= touch.Gesture != GestureType::Swipe;
    Log::Write(LogCategory::Tutorial, "Swipe to serve. Gesture: {0}. Canceled:{1} Screen:{2} World:{3}", touch.Gesture,
               touch.Cancel, touch.ScreenPosition, touch.WorldPosition);
    return !touch.Cancel;
}

void SwipeToServeStep::OnClosing(bool) {
    Utilities::AnalyticsHelper::TutorialStep("ServeTap");
    StartLesson(TutorialStepId::MatchSwipeServe);
}

void SwipeToServeStep::OnAfterStepClose(bool) {
    DeactivateStep();
}

}  // namespace Tutorial::Match
