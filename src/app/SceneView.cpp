#include "app/SceneView.h"

#include "app/CommandLine.h"
#include "app/Exhibition.h"
#include "core/session/Grid.h"
#include "core/types/MatchTypes.h"
#include "presentation/camera/CameraController.h"
#include "presentation/camera/closeup/CameraCloseUpController.h"
#include "presentation/club/EnviromentController.h"
#include "ui/framework/windows/UIManager.h"

namespace {

void ChooseMatchView(const CommandLine& commandLine) {
    CameraController& cameras = *Grid::ENV->CameraController;
    if (commandLine.Has("--camera")) {
        const auto view = engine::ParseEnum<CameraTypes>(commandLine.Text("--camera"));
        if (!view) throw UsageError("--camera takes the name of a camera type, such as BroadcastCamera.");
        cameras.SetCamera(*view, CameraUsingType::Match);
    }
    cameras.RestoreCameraType();
    cameras.SetMatchCamera(MatchTypes::Friendly);

    const auto closeUp = engine::ParseEnum<CameraCloseUpType>(commandLine.Text("--close-up", "None"));
    if (!closeUp) throw UsageError("--close-up takes the name of a close-up, such as BallBounce.");
    cameras.CloseUpController().CustomCloseUpType = *closeUp;
}

}  // namespace

void OpenMatchView(const CommandLine& commandLine) {
    Exhibition::Prepare();
    Grid::ENV->ShowClub();
    ChooseMatchView(commandLine);
    UIManager::LoadSceneNow();
}
