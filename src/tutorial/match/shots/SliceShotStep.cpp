#include "tutorial/match/shots/SliceShotStep.h"

#include "ai/wall/WallAI.h"
#include "core/session/Grid.h"
#include "core/text/LocalizationManager.h"
#include "engine/ui/files/LayoutClass.h"
#include "match/character/adjustment/CharacterAutoAjustment.h"
#include "match/character/model/Character.h"
#include "match/input/gamepad/GamepadControls.h"
#include "match/input/gamepad/GamepadTexts.h"
#include "match/input/gamepad/JoystickInputController.h"
#include "match/input/gestures/CourtEventArgs.h"
#include "match/physics/Ball.h"
#include "match/referee/Judge.h"
#include "tutorial/TutorialPointer.h"
#include "tutorial/match/BlackCurtain.h"
#include "tutorial/match/shots/FreshServe.h"
#include "tutorial/match/shots/SliceShotIntroStep.h"

namespace Tutorial::Match {
namespace {

constexpr engine::RealSeconds SliceFlight{1.5};

const engine::LayoutClass<SliceShotStep> sliceShotStepClass{"SliceShotStep"};

}  // namespace

void SliceShotStep::OnActivated() {
    BaseSwipeShotTutorialStep::OnActivated();
    CoachWall().Serve();
    CoachWall().IsAutoServeEnabled = true;
}

std::shared_ptr<MatchObjectives::BaseSwipeShotObjective> SliceShotStep::CreateAndAddObjectives() {
    auto objective = std::make_shared<MatchObjectives::SliceSwipeShotObjective>(SlicesToLearn);
    Grid::JDG->AddObjective(objective);
    return objective;
}

void SliceShotStep::SetInitialCharacterPositions(Character& player, Character& coach) {
    SliceShotIntroStep::PlaceCharacters(player, coach);
}

bool SliceShotStep::IsInputTypeSituated(const CourtTouchingEventArgs& touch) const {
    return touch.Gesture == GestureType::Swipe;
}

void SliceShotStep::DisplayTutorialPointer(const Ball& ball) {
    AwaitShot();
    Demonstrate([from = HitPoints[_pointIndex], to = ball.BallReturnPosition] { ShowSlice(from, to); });
    _pointIndex = (_pointIndex + 1) % HitPoints.size();
}

/// Shows the gesture, which goes towards the player, unlike that of all other shots.
void SliceShotStep::ShowSlice(glm::vec3 from, glm::vec3 ballPosition) {
    TutorialPointer& hand = *TutorialPointer::Instance;
    hand.SwipeToShot(from, ballPosition, /*isOnePointer*/ true);
    if (JoystickInputController::IsStickInHand()) {
        hand.SetHintText(GamepadTexts::Format("tutorial.hint.swipesliceshot.gamepad", {{GamepadControls::SliceShot}}),
                         /*offset*/ {0, 0}, /*pivot*/ {0, 0}, /*displayPointer*/ false);
    } else {
        hand.SetAssistantHintText(LocalizationManager::TextTouchKeyboard("tutorial.hint.swipesliceshot",
                                                                         "tutorial.hint.swipesliceshot.keyboard"),
                                  /*displayPointer*/ true, /*reversePosition*/ false,
                                  /*forceUsePointerPosition*/ false);
    }
}

/// The objective is updated at every strike, whether it counts or not.
void SliceShotStep::OnObjectiveUpdated(const MatchObjectives::ObjectiveEventArgs& update) {
    BaseSwipeShotTutorialStep::OnObjectiveUpdated(update);
    const bool isStrike = update.IsValueUpdate || update.IsObjectiveTryFailed;
    if (!isStrike) return;

    Coach().AutoAjustment->IsCancelAdjustmentUntilNewServe = true;
    if (Objective().Value() < Objective().TargetValue && !_nextSlice.IsRunning()) _nextSlice = Start(NextSlice());
}

engine::Routine SliceShotStep::NextSlice() {
    const UI::FullScreenBlocker blocker("Next Slice");
    co_await SliceFlight;
    BlackCurtain curtain;
    const engine::Handle draw = curtain.Draw();
    co_await draw;
    co_await BeginFreshServe();
    const engine::Handle open = curtain.Open();
    co_await open;
}

}  // namespace Tutorial::Match
