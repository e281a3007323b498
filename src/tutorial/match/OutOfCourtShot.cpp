#include "tutorial/match/OutOfCourtShot.h"

#include "core/diagnostics/Log.h"
#include "core/session/Grid.h"
#include "core/text/LocalizationManager.h"
#include "core/types/GameplayExtentions.h"
#include "engine/ui/files/LayoutClass.h"
#include "match/character/model/Character.h"
#include "match/input/gamepad/GamepadControls.h"
#include "match/physics/Ball.h"
#include "match/physics/BallMotion.h"
#include "match/referee/strike/CharacterGameBehaviour.h"
#include "presentation/camera/CameraController.h"
#include "presentation/camera/closeup/CameraCloseUpController.h"
#include "presentation/club/EnviromentController.h"
#include "profile/controller/PlayerController.h"
#include "tutorial/LessonText.h"

namespace Tutorial::Match {
namespace {

const engine::LayoutClass<OutOfCourtShot> outOfCourtShotClass{"OutOfCourtShot"};

bool IsReturned() {
    const Ball* ball = Grid::BM->BallComponent();
    return ball && ball->HitInfo && IsTop(ball->HitInfo->ShotFromCourtSide);
}

/// Whether the player's ball has not come down yet.
bool IsInTheAir() {
    const Ball* ball = Grid::BM->BallComponent();
    return ball && !ball->IsScored && ball->BallBounceCount == 0 && !IsReturned();
}

}  // namespace

void OutOfCourtShot::Open(ShotTypes shotType, ShotInputType inputType) {
    if (shotType == ShotTypes::Serve && inputType != ShotInputType::Swipe) {
        return Log::WriteWarning(LogCategory::Tutorial,
                                 "We have no hint for serve outs performed with tap or controller");
    }
    _isSwipeHint = inputType == ShotInputType::Swipe || inputType == ShotInputType::ControllerSwipe;
    AdaptiveHintStep::Open();
}

engine::Routine OutOfCourtShot::Waiting() {
    Player().GameBehaviour()->ShotCircle().StopDelayedVisibilitySet();
    WhileOpen += ShotCircleUI::ShotCircleVisibility_E.Connect(
        [](ShotCircleUI::ShotCircleVisibilityEventArgs& change) { change.IsCanceled |= !change.IsSetVisible; });

    // The close-up may not play at all, or the next serve may cut it short. So this does not wait for the event that
    // tells its end.
    CameraCloseUpController& closeUp = Grid::ENV->CameraController->CloseUpController();
    closeUp.TryPlayCameraMotionSequence(CameraCloseUpType::BallBounceClose);
    co_await engine::Until([&] { return !closeUp.IsCameraCloseUpInProgress() && !IsInTheAir(); });

    // An opponent who returns it anyway saves the stroke.
    if (IsReturned()) {
        SkipStep();
        co_return;
    }

    const std::string text =
        _isSwipeHint
            ? LessonText("tutorial.adaptive.outofcourtshot.swipe", "tutorial.adaptive.outofcourtshot.swipe.keyboard",
                         "tutorial.adaptive.outofcourtshot.swipe.gamepad", GamepadControls::TimedShot)
            : LessonText(LocalizationManager::Text("tutorial.adaptive.outofcourtshot.tap"));
    Explain(text, ShotCircleGizmoTypes::Common, "Out of court shot adaptive tutorial step");
}

void OutOfCourtShot::OnClosing(bool) {
    Player().GameBehaviour()->ShotCircle().Hide();
    CameraCloseUpController::ResetCamera();
}

AdaptiveHintStep::Schedule OutOfCourtShot::GetSchedule() const {
    Data::HintsData& hints = Grid::PLC->Hints();
    if (_isSwipeHint) return {hints.OutOfCourtSwipeShowCount, hints.NextOutOfCourtSwipeMatch};
    return {hints.OutOfCourtShowCount, hints.NextOutOfCourtMatch};
}

}  // namespace Tutorial::Match
