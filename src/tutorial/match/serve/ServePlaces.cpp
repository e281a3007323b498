#include "tutorial/match/serve/ServePlaces.h"

#include "core/session/Grid.h"
#include "core/text/LocalizationManager.h"
#include "match/character/model/Character.h"
#include "match/input/gamepad/GamepadTexts.h"
#include "match/input/gamepad/JoystickInputController.h"
#include "match/physics/court/CourtAreaHighlightController.h"
#include "match/physics/court/CourtAreas.h"
#include "match/physics/court/HitPoint.h"
#include "match/referee/Judge.h"
#include "presentation/club/EnviromentController.h"
#include "tutorial/LessonPlayers.h"
#include "tutorial/TutorialLine.h"
#include "tutorial/TutorialPointer.h"

namespace Tutorial::Match {
namespace {

// Metres.
constexpr glm::vec3 TossWay{0, 0, 6};
constexpr glm::vec3 TossSwipeStart{1, 2, 0};

void ShowServeText(const std::string& text) {
    const bool isPad = JoystickInputController::IsStickInHand();
    TutorialPointer::Instance->SetAssistantHintText(text, /*displayPointer*/ !isPad, /*reversePosition*/ false,
                                                    /*forceUsePointerPosition*/ false);
}

}  // namespace

glm::vec3 ServePlaces::TossSpot() {
    return Player().RootTransform().Position() + TossWay;
}

glm::vec3 ServePlaces::TargetPoint() {
    if (JoystickInputController::IsStickInHand()) return TossSpot();
    return Grid::JDG->GetServeShotPosition(PlayerCourtSides::BottomPlayer);
}

void ServePlaces::HighlightTarget() {
    Grid::ENV->CourtAreas().AreaHighlightController->HiglightBoxArea(
        Grid::JDG->GetTargetShotArea(PlayerCourtSides::BottomPlayer, /*isServing*/ true));
}

void ServePlaces::PointAtTossSpot(bool withText) {
    TutorialPointer::Instance->PointToWorldPosition(TossSpot(), TutorialPointerAnimation::FastTap);
    if (withText)
        ShowServeText(GamepadTexts::Text("tutorial.hint.serve", "tutorial.hint.serve.keyboard",
                                         "tutorial.hint.serve.gamepad", GamepadKey::RightStick));
}

void ServePlaces::PointAtTarget(bool withText) {
    if (Grid::JDG->IsServeFromRight()) {
        TutorialPointer::Instance->PointLeftToWorldPosition(TargetPoint());
    } else {
        TutorialPointer::Instance->PointToWorldPosition(TargetPoint(), TutorialPointerAnimation::FastTap);
    }
    if (withText)
        ShowServeText(GamepadTexts::Text("tutorial.hint.serve.optimal", "tutorial.hint.serve.optimal.keyboard",
                                         "tutorial.hint.serve.optimal.gamepad", GamepadKey::RightTrigger));
}

void ServePlaces::ShowTossSwipe() {
    if (JoystickInputController::IsStickInHand()) return PointAtTossSpot(/*withText*/ true);

    Character& player = Player();
    const glm::vec3 from = player.RootTransform().Position() + TossSwipeStart;
    TutorialPointer::Instance->SwipeToShot(from, from + TossWay, /*isOnePointer*/ true, &player);
    ShowServeText(
        LocalizationManager::TextTouchKeyboard("tutorial.hint.swipetotoss", "tutorial.hint.swipetotoss.keyboard"));
}

void ServePlaces::ShowServeSwipe(float height) {
    if (JoystickInputController::IsStickInHand()) return PointAtTarget(/*withText*/ true);

    const glm::vec3 from = Player().RootTransform().Position() + glm::vec3(0, height, 0);
    TutorialPointer::Instance->SwipeToShot(from, TargetPoint(), /*isOnePointer*/ true);
    TutorialLine::Instance->DrawLine(from, TargetPoint());
    ShowServeText(
        LocalizationManager::TextTouchKeyboard("tutorial.hint.swipetoserve", "tutorial.hint.swipetoserve.keyboard"));
}

}  // namespace Tutorial::Match
