#include "tutorial/match/serve/SwipeToTossStep.h"

#include "engine/ui/files/LayoutClass.h"
#include "match/character/adjustment/CharacterAutoServe.h"
#include "match/character/model/Character.h"
#include "match/referee/strike/CharacterGameBehaviour.h"
#include "services/analytics/AnalyticsHelper.h"
#include "tutorial/match/serve/ServePlaces.h"

namespace Tutorial::Match {
namespace {
const engine::LayoutClass<SwipeToTossStep> swipeToTossStepClass{"SwipeToTossStep"};
}

void SwipeToTossStep::DoOpenStep() {
    LessonStep::DoOpenStep();
    Player().AutoServe()->SetEnabled(false);
    Demonstrate(ServePlaces::ShowTossSwipe);
    WhileOpen += CharacterGameBehaviour::ServeToss_E.Connect([this] { CloseStepRequest(); });
}

void SwipeToTossStep::OnClosing(bool) {
    Utilities::AnalyticsHelper::TutorialStep("ServeToss");
    OpenLesson(TutorialStepId::MatchSwipeToServe);
}

void SwipeToTossStep::OnAfterStepClose(bool) {
    DeactivateStep();
}

}  // namespace Tutorial::Match
