#include "ui/screens/match/controls/CameraSwitchUI.h"

#include "core/session/Grid.h"
#include "engine/ui/files/LayoutClass.h"
#include "match/referee/Judge.h"
#include "presentation/camera/CameraController.h"
#include "presentation/club/EnviromentController.h"
#include "recording/recorder/GameRecorder.h"

namespace {
const engine::LayoutClass<CameraSwitchUI> cameraSwitchUIClass{"CameraSwitchUI"};
}

CameraTypes CameraSwitchUI::NextCameraType(CameraTypes current, bool isRecordingPlaying) {
    using enum CameraTypes;

    switch (current) {
        case ShortCourtCamera: return BroadcastCamera;
        case BroadcastCamera: return ActionCamera;
        case ActionCamera: return DefaultCourtUpCamera;
        case DefaultCourtUpCamera: return isRecordingPlaying ? ViewerCourtCamera : ShortCourtCamera;
        default: return ShortCourtCamera;
    }
}

void CameraSwitchUI::OnCameraSwitchButtonClick() {
    CameraController& cameras = *Grid::ENV->CameraController;
    const bool isReplay = Grid::JDG->CurrentAndLastMatchType() == MatchTypes::Replay;
    cameras.SetCamera(NextCameraType(cameras.CurrentCameraType(), Grid::GMR->IsPlaying()),
                      isReplay ? CameraUsingType::Replay : CameraUsingType::Match);
}
