#include "tutorial/match/serve/ServeSetPointStep.h"

#include "engine/ui/files/LayoutClass.h"
#include "match/character/adjustment/AutoAdjustmentUtils.h"
#include "match/character/adjustment/CharacterAutoServe.h"
#include "match/character/model/Character.h"
#include "match/input/commander/PlayerInputCharacterCommander.h"
#include "match/input/gestures/Court.h"
#include "match/referee/strike/ServeGame.h"
#include "services/analytics/AnalyticsHelper.h"
#include "tutorial/match/serve/ServePlaces.h"

namespace Tutorial::Match {
namespace {

/// In metres. A tap nearer to the baseline moves the server along it.
constexpr float LeastTossDistanceToBaseLine = 2;
/// A tap at this depth or nearer to the net is meant as a toss, and completes the step even if no ball was tossed.
constexpr float TossTapDepth = -8;

const engine::LayoutClass<ServeSetPointStep> serveSetPointStepClass{"ServeSetPointStep"};

}  // namespace

void ServeSetPointStep::DoOpenStep() {
    LessonStep::DoOpenStep();
    Player().AutoServe()->SetEnabled(false);
    Player().InputCommmander->AllowJoystickInputForMovePoints = false;
    Demonstrate([] { ServePlaces::PointAtTossSpot(/*withText*/ true); });

    WhileOpen += Court::TopSideTouch_E.Connect(this, &ServeSetPointStep::OnCourtTouched);
    WhileOpen += Court::BottomSideTouch_E.Connect(this, &ServeSetPointStep::OnCourtTouched);
    WhileOpen += ServeGame::MiniGameUpdate_E.Connect([this](const ServeGame::MiniGameUpdateEventArgs& update) {
        if (update.Status == ServeMiniGameStatus::Start) CloseStepRequest();
    });
}

bool ServeSetPointStep::OnCourtTouching(CourtTouchingEventArgs& touch) {
    touch.Cancel |= AutoAdjustmentUtils::CalcDistanceToBaseLine(touch.WorldPosition) < LeastTossDistanceToBaseLine;
    return !touch.Cancel;
}

void ServeSetPointStep::OnCourtTouched(const CourtTouchEventArgs& tap) {
    if (tap.Position.z >= TossTapDepth) CloseStepRequest();
}

/// The next step copes with a ball that was not tossed: it goes on to the practice.
void ServeSetPointStep::OnClosing(bool) {
    Utilities::AnalyticsHelper::TutorialStep("ServeSetPoint");
    Player().InputCommmander->AllowJoystickInputForMovePoints = true;
    OpenLesson(TutorialStepId::MatchServeOptimal);
}

void ServeSetPointStep::OnAfterStepClose(bool) {
    DeactivateStep();
}

}  // namespace Tutorial::Match
