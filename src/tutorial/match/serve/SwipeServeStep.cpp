#include "tutorial/match/serve/SwipeServeStep.h"

#include "core/session/Grid.h"
#include "engine/math/Math.h"
#include "engine/ui/files/LayoutClass.h"
#include "match/input/gestures/CourtEventArgs.h"
#include "match/physics/BallMotion.h"
#include "match/physics/court/CourtAreas.h"
#include "presentation/club/EnviromentController.h"
#include "tutorial/TutorialPointer.h"
#include "tutorial/match/serve/ServePlaces.h"

namespace Tutorial::Match {
namespace {

/// How much earlier than the best moment the hand begins to swipe, as a share of the toss: a swipe takes time.
constexpr float SwipeHintLead = 0.2f;
constexpr float ServeSwipeHeight = 2;

const engine::LayoutClass<SwipeServeStep> swipeServeStepClass{"SwipeServeStep"};

}  // namespace

void SwipeServeStep::ShowToss() {
    Demonstrate(ServePlaces::ShowTossSwipe);
}

void SwipeServeStep::ShowServe(const ServeGame::MiniGameUpdateEventArgs&) {
    const FakeBall* ball = Grid::BM->CurrentFakeBall();
    if (!ball || TutorialPointer::Instance->IsVisible()) return;

    const float shownMoment = engine::Clamp01(ball->NormalizedTossTime() + SwipeHintLead);
    const TimingState timing = ServeGame::CalculateServeGameParametrs(shownMoment).Timing;
    if (IsWellTimed(timing)) Demonstrate([] { ServePlaces::ShowServeSwipe(ServeSwipeHeight); });
}

/// Refuses taps on the far half, because here the serve must be swiped.
bool SwipeServeStep::IsRefused(const CourtTouchingEventArgs& touch) const {
    const bool isFarHalf = touch.WorldPosition.z >= Grid::ENV->CourtAreas().CourtCenterPoint->Position().z;
    return (touch.Gesture == GestureType::Click && isFarHalf) || ServePracticeStep::IsRefused(touch);
}

}  // namespace Tutorial::Match
