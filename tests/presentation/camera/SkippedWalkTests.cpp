#include <gtest/gtest.h>

#include "engine/platform/Window.h"
#include "engine/render/Picture.h"
#include "engine/render/Quality.h"
#include "engine/render/device/GlGraphics.h"
#include "match/referee/Judge.h"
#include "presentation/camera/CameraController.h"
#include "presentation/camera/closeup/CameraCloseUpController.h"
#include "presentation/club/EnviromentController.h"
#include "support/PlayerRig.h"
#include "ui/framework/blocking/LastView.h"

TEST(SkippedWalk, TheViewFromBeforeMeltsIntoTheServeUnlessACloseUpIsCut) {
    PlayerRig rig;
    const engine::Window window("Test", {320, 180}, engine::Window::Mode::Offscreen);
    engine::Graphics::Install(std::make_unique<engine::GlGraphics>());
    engine::Picture::Start();
    engine::Quality::Current().Force(engine::QualityLevel::Low);
    rig.Player.Start({"--scene", "practice"});

    CameraCloseUpController& director = Grid::ENV->CameraController->CloseUpController();
    for (const bool isCloseUp : {true, false}) {
        Grid::JDG->DebugAddPoint(PlayerCourtSides::TopPlayer);
        director.SetEnabled(isCloseUp);
        if (isCloseUp) director.TryPlayCameraMotionSequence(CameraCloseUpType::FaceFollowBottomCharacter);
        rig.Run("wait 0.4\nclick _tapToSkipArea\nwait match = serve");
        EXPECT_EQ(UI::LastView::IsShown(), !isCloseUp);
        rig.Run("wait 0.7");
        EXPECT_FALSE(UI::LastView::IsShown());
    }
    engine::Graphics::Install(nullptr);
}
