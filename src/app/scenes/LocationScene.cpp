#include <algorithm>

#include "app/CommandLine.h"
#include "app/DeveloperScenes.h"
#include "engine/math/Math.h"
#include "engine/render/Camera.h"
#include "engine/scene/Scene.h"
#include "presentation/club/Scenery.h"
#include "presentation/scenery/SkylinePointController.h"

namespace {

/// Angles in degrees.
struct LocationView {
    std::string_view Name;
    glm::vec3 Position;
    float Pitch, Yaw, FieldOfView;
};

constexpr LocationView locationViews[] = {
    {"icon", {-1, 7, -14}, 9.5f, 13, 38},          {"match", {0, 7, -23.8f}, 17, 0, 42},
    {"club", {-2.1f, 1.85f, -18.6f}, 3, 8.5f, 40}, {"broadcast", {0, 17, -50}, 17.5f, 0, 21},
    {"terrace", {17, 2, -6.5f}, 4, -22, 42},       {"back", {1, 2.2f, -6}, 4, 180, 42}};

void OpenLocation(const CommandLine& commandLine) {
    const LocationView* view =
        std::ranges::find(locationViews, commandLine.Text("--view", "icon"), &LocationView::Name);
    if (view == std::end(locationViews))
        throw UsageError("--view takes icon, match, club, broadcast, terrace or back.");

    engine::Scene& scene = engine::Scenes::Active();
    engine::SceneObject& scenery = scene.Create("Scenery");
    Scenery::Build(scenery, commandLine.Text("--name", "England"));
    if (const auto* skyline = scenery.Get<SkylinePointController>()) {
        skyline->Change(view->Name == "club" ? CameraTypes::ClubCamera : CameraTypes::DefaultCourtUpCamera);
    }

    engine::Camera& camera = scene.Create("Camera").Add<engine::Camera>();
    camera.FieldOfView = view->FieldOfView;
    camera.Transform().SetLocal({view->Position, engine::Euler(view->Pitch, view->Yaw, 0)});
}

const DeveloperScene locationScene{
    "location", "a location without players (--name SCENE, --view icon|match|club|broadcast|terrace|back)",
    OpenLocation};

}  // namespace
