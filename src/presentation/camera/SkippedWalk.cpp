#include "presentation/camera/SkippedWalk.h"

#include "core/session/Grid.h"
#include "match/referee/Judge.h"
#include "presentation/camera/CameraController.h"
#include "presentation/camera/CameraPointController.h"
#include "presentation/camera/closeup/CameraCloseUpController.h"
#include "presentation/club/EnviromentController.h"
#include "ui/framework/blocking/LastView.h"

namespace {

/// A close-up begins with a moment of the match's own view.
bool IsInCloseUp() {
    const CameraController& cameras = *Grid::ENV->CameraController;
    return cameras.CloseUpController().IsCameraCloseUpInProgress() &&
           cameras.CurrentPosition() != cameras.GetMatchCameraPosition().Transform().Position();
}

bool IsServeStillComing() {
    return Grid::JDG->IsMatchPlaying() && Grid::JDG->IsServeWaitAfterScore();
}

}  // namespace

void SkippedWalk::OnEnable() {
    WhileEnabled += Judge::InterraptTransition_E.Connect([this] {
        if (!IsInCloseUp()) Start(MeltIntoServe());
    });
}

/// Between the skip and the serve there are some steps.
engine::Routine SkippedWalk::MeltIntoServe() {
    co_await engine::NextFrame{};
    if (!IsServeStillComing()) co_return;

    const UI::LastView::Hold viewBefore;
    while (IsServeStillComing()) co_await engine::NextFrame{};
}
