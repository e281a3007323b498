#include "tutorial/match/serve/ServeStep.h"

#include "engine/ui/files/LayoutClass.h"
#include "match/input/gamepad/JoystickInputController.h"
#include "tutorial/TutorialPointer.h"
#include "tutorial/match/serve/ServePlaces.h"

namespace Tutorial::Match {
namespace {

/// After so many good serves the hand points without words.
constexpr int ServeHintCount = 2;

const engine::LayoutClass<ServeStep> serveStepClass{"ServeStep"};

}  // namespace

bool ServeStep::IsTextNeeded() const {
    return Objective().Value() < ServeHintCount || JoystickInputController::IsStickInHand();
}

void ServeStep::ShowToss() {
    Demonstrate([this] { ServePlaces::PointAtTossSpot(IsTextNeeded()); });
}

void ServeStep::ShowServe(const ServeGame::MiniGameUpdateEventArgs& toss) {
    if (toss.Timing != TimingState::Good && toss.Timing != TimingState::Perfect) {
        HideHand();
    } else if (!TutorialPointer::Instance->IsVisible()) {
        Demonstrate([this] { ServePlaces::PointAtTarget(IsTextNeeded()); });
    }
}

}  // namespace Tutorial::Match
