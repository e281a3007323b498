#include "core/session/StartScene.h"
#include "ai/knowledge/ACLSManager.h"
#include "ai/knowledge/RefManager.h"

#include "competition/league/LeagueController.h"
#include "core/diagnostics/BugTracker.h"
#include "core/diagnostics/Diagnostics.h"
#include "core/runtime/FixedUpdateCoroutinesHandler.h"
#include "core/session/Grid.h"
#include "core/session/NextSceneLoader.h"
#include "core/session/SessionController.h"
#include "core/session/StreamingTextAssetsStorage.h"
#include "engine/scene/Scene.h"
#include "engine/tasks/Workers.h"
#include "engine/ui/files/Template.h"
#include "match/character/animation/AnimatorControllers.h"
#include "match/input/gamepad/JoystickInputController.h"
#include "match/physics/BallMotion.h"
#include "match/referee/CharactersManager.h"
#include "match/referee/Judge.h"
#include "match/referee/strike/ServeGame.h"
#include "presentation/camera/ClickAndHoldAction.h"
#include "presentation/club/EnviromentController.h"
#include "presentation/indicators/GizmosController.h"
#include "presentation/quality/GraphicsController.h"
#include "presentation/sound/SoundController.h"
#include "recording/recorder/GameRecorder.h"
#include "recording/replay/ActionReplayExecutionController.h"
#include "recording/replay/ReplayControls.h"
#include "ui/framework/views/UIControls.h"
#include "ui/screens/start/LoadingScreen.h"
#include "ui/screens/start/SystemPerfomanceTest.h"

namespace {

/// Listeners of an event are called in the order in which they subscribed, so the order of these lines matters.
void Build(engine::Scene& scene) {
    scene.Create("FixedUpdateCoroutinesHandler").Add<FixedUpdateCoroutinesHandler>();
    scene.Create("StreamingTextAssetsStorage").Add<StreamingTextAssetsStorage>();
    scene.Create("EnviromentController").Add<EnviromentController>();
    scene.Create("Judge").Add<Judge>();
    scene.Create("LeagueController").Add<LeagueController>();
    scene.Create("GameRecorder").Add<GameRecorder>();
    scene.Create("ReplayControls").Add<ReplayControls>();
    scene.Create("ACLSManager").Add<ACLSManager>();
    scene.Create("RefManager").Add<RefManager>();
    scene.Create("BugTracker").Add<BugTracker>();
    scene.Create("BallMotion").Add<BallMotion>();
    scene.Create("ActionReplayExecutionController").Add<ActionReplayExecutionController>();
    scene.Create("SoundController").Add<SoundController>();
    scene.Create("Interface",
                 [](engine::SceneObject& root) { engine::Template::Load("Developer/Interface").Instantiate(&root); });
    scene.Create("JoystickInputController").Add<JoystickInputController>();
    scene.Create("ServeGame").Add<ServeGame>().Object().Add<UIControls>();
    scene.Create("CharactersManager").Add<CharactersManager>();
    scene.Create("GizmosController").Add<GizmosController>();
    scene.Create("GraphicsController").Add<GraphicsController>();
    scene.Create("ClickAndHoldAction").Add<ClickAndHoldAction>();
}

/// Starts the session when the loading screen has been drawn.
class StartSceneLoader : public engine::Component {
    void OnStart() override { Start(BeginSession()); }

    static engine::Routine BeginSession() {
        co_await engine::NextFrame();
        SessionController::Create().Begin();
    }
};

void RegisterStartScene() {
    engine::Scenes::Register("Start", Build, /*isPermanent*/ true);
}

}  // namespace

void StartSession() {
    StartDiagnostics();
    // Both are read in the background while the player logs in. Whoever needs one earlier waits for it.
    engine::Workers::Post([] { AnimatorControllers::Match(); });
    engine::Workers::Post([] { AnimatorControllers::Club(); });
    LoadingScreen::Show(/*showTip*/ true);
    engine::Scenes::Register("Loader", [](engine::Scene& scene) { scene.Create("Loader").Add<StartSceneLoader>(); });

    engine::SceneObject& check = engine::Scenes::Active().Create("SystemPerfomanceTest");
    check.Add<SystemPerfomanceTest>().loader = &check.Add<NextSceneLoader>([](NextSceneLoader& loader) {
        loader.SceneName = "Loader";
        loader.SetEnabled(false);
    });
}

engine::Routine LoadStartSceneAsync() {
    RegisterStartScene();
    const auto load = engine::Scenes::Load("Start");
    co_await load;
    Grid::Init();
}

void LoadStartScene() {
    SessionController::Create();
    RegisterStartScene();
    engine::Scenes::LoadNow("Start");
    Grid::Init();
}
