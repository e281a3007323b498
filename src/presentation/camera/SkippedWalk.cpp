#include "presentation/camera/SkippedWalk.h"

#include "core/session/Grid.h"
#include "engine/scene/SceneObject.h"
#include "match/referee/Judge.h"
#include "presentation/camera/closeup/CameraCloseUpController.h"
#include "ui/framework/blocking/LastView.h"

namespace {

bool IsServeStillComing() {
    return Grid::JDG->IsMatchPlaying() && Grid::JDG->IsServeWaitAfterScore();
}

}  // namespace

void SkippedWalk::OnEnable() {
    WhileEnabled += Judge::InterraptTransition_E.Connect([this] {
        const bool isCut = Object().Get<CameraCloseUpController>()->IsCameraCloseUpInProgress();
        if (!isCut) Start(MeltIntoServe());
    });
}

/// Between the skip and the serve there are some steps.
engine::Routine SkippedWalk::MeltIntoServe() {
    co_await engine::NextFrame{};
    if (!IsServeStillComing()) co_return;

    const UI::LastView::Hold viewBefore;
    while (IsServeStillComing()) co_await engine::NextFrame{};
}
