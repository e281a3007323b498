#include "core/session/StartScene.h"

#include "core/diagnostics/BugTracker.h"
#include "core/runtime/FixedUpdateCoroutinesHandler.h"
#include "core/session/Grid.h"
#include "core/session/SessionController.h"
#include "core/session/StreamingTextAssetsStorage.h"
#include "engine/scene/Scene.h"
#include "match/input/gamepad/JoystickInputController.h"
#include "match/physics/BallMotion.h"
#include "match/referee/CharactersManager.h"
#include "match/referee/Judge.h"
#include "match/referee/strike/ServeGame.h"
#include "presentation/club/EnviromentController.h"
#include "presentation/indicators/GizmosController.h"
#include "presentation/sound/SoundController.h"
#include "recording/recorder/GameRecorder.h"
#include "recording/replay/ActionReplayExecutionController.h"
#include "recording/replay/ReplayControls.h"

namespace {

/// Listeners of one event are called in the order in which they subscribed, so this order is part of the game.
void Build(engine::Scene& scene) {
    scene.Create("FixedUpdateCoroutinesHandler").Add<FixedUpdateCoroutinesHandler>();
    scene.Create("StreamingTextAssetsStorage").Add<StreamingTextAssetsStorage>();
    scene.Create("SessionController").Add<SessionController>();
    scene.Create("EnviromentController").Add<EnviromentController>();
    scene.Create("Judge").Add<Judge>();
    scene.Create("GameRecorder").Add<GameRecorder>();
    scene.Create("ReplayControls").Add<ReplayControls>();
    scene.Create("BugTracker").Add<BugTracker>();
    scene.Create("BallMotion").Add<BallMotion>();
    scene.Create("ActionReplayExecutionController").Add<ActionReplayExecutionController>();
    scene.Create("SoundController").Add<SoundController>();
    scene.Create("JoystickInputController").Add<JoystickInputController>();
    scene.Create("ServeGame").Add<ServeGame>();
    scene.Create("CharactersManager").Add<CharactersManager>();
    scene.Create("GizmosController").Add<GizmosController>();
}

}  // namespace

void LoadStartScene() {
    engine::Scenes::Register("Start", Build, /*isPermanent*/ true);
    engine::Scenes::LoadNow("Start");
    Grid::Init();
}
