#include <optional>

#include "app/DeveloperScenes.h"
#include "core/session/Grid.h"
#include "core/session/StartScene.h"
#include "devtools/measure/AnimationMeasurmentController.h"
#include "devtools/measure/AutoAdjustmetTest.h"
#include "devtools/measure/IkTests.h"
#include "devtools/motion/StatePlayer.h"
#include "engine/math/Math.h"
#include "engine/overlay/Overlay.h"
#include "engine/render/Camera.h"
#include "engine/render/Shapes.h"
#include "engine/render/renderers/Gizmos.h"
#include "engine/render/renderers/MeshRenderer.h"
#include "engine/scene/Scene.h"
#include "engine/ui/events/ClickBody.h"
#include "match/input/gestures/DragController.h"
#include "presentation/camera/CameraController.h"
#include "presentation/club/EnviromentController.h"
#include "presentation/club/Scenery.h"

using namespace engine;

namespace {

/// Keeps a panel open as long as the scene exists.
template <class Panel> class PanelHolder : public Component {
public:
    std::optional<Panel> Held;
};

template <class Panel> void ShowPanel(auto& subject) {
    Overlay::Open();
    Scenes::Active().Create("Panel").Add<PanelHolder<Panel>>().Held.emplace(subject);
}

void BuildClub() {
    LoadStartScene();
    Grid::ENV->BuildClubNow(ClubTypes::Italy);
    Grid::ENV->ShowClub();
    Gizmos::IsShown = true;
}

void OpenAnimationMeasurement(const CommandLine&) {
    BuildClub();
    auto& measurement = Scenes::Active().Create("Measurement").Add<AnimationMeasurmentController>();
    ShowPanel<AnimationMeasurmentPanel>(measurement);
}

SceneObject& CreateMarker(const char* name, glm::vec3 position, Color color) {
    SceneObject& marker = Scenes::Active().Create(name);
    marker.Transform().SetLocal({.Position = position, .Scale = glm::vec3(0.3f)});
    MeshRenderer::AddTo(marker, Shapes::Sphere(), std::make_shared<Material>("Effects/Gizmo"))
        .Properties.SetColor(Material::MainColor, color);
    marker.Add<ClickBody>();
    marker.Add<DragController>().IsUpdatePosition = true;
    return marker;
}

void OpenAutoAdjustment(const CommandLine&) {
    BuildClub();
    Grid::ENV->CameraController->SetCamera(CameraTypes::TopDownCamera, CameraUsingType::None);
    auto& test = Scenes::Active().Create("AutoAdjustmetTest").Add<AutoAdjustmetTest>([](AutoAdjustmetTest& it) {
        it.BallStartPoint = &CreateMarker("Ball start", {1, 1, 8}, Color::Yellow);
        it.BallEndPoint = &CreateMarker("Ball end", {-3, 0.8f, -13}, Color::Yellow);
        it.CharacterPoint = &CreateMarker("Character", {0, 0, -12}, Color::Red);
        it.BallReturnPoint = &CreateMarker("Return", {-2.6f, 0.8f, -11}, Color::Cyan);
        it.AdjustmentShotType = AdjustmentShotTypes::Topspin;
    });
    ShowPanel<AutoAdjustmentPanel>(test);
}

void OpenSwingTests(const CommandLine&) {
    Scenery::Build(Scenes::Active().Create("Scenery"), "Italy");
    Camera& camera = Scenes::Active().Create("Camera").Add<Camera>();
    camera.FieldOfView = 40;
    camera.Transform().SetLocal({{0.8f, 1.4f, 5}, Euler(2, 180, 0)});
    Gizmos::IsShown = true;
    ShowPanel<IKSetupController>(StatePlayer::Create());
}

const DeveloperScene animationMeasurementScene{
    "animation-measurement", "a body plays states on the court, with the speed that they should and do give",
    OpenAnimationMeasurement};
const DeveloperScene autoAdjustmentScene{
    "auto-adjustment", "where a character has to stand for a return: drag the four markers", OpenAutoAdjustment};
const DeveloperScene swingTestsScene{
    "swing-tests", "bends swings to other heights, plays them in a run, and changes clothes (Space, Q, W, E)",
    OpenSwingTests};

}  // namespace
