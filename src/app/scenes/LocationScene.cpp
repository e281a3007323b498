#include "app/CommandLine.h"
#include "app/DeveloperScenes.h"
#include "engine/math/Math.h"
#include "engine/render/Camera.h"
#include "engine/scene/Scene.h"
#include "presentation/club/Scenery.h"

namespace {

/// From above a near corner, across the court to the club house.
constexpr glm::vec3 Viewpoint{-7.5f, 7.5f, -13};
constexpr float Pitch = 13, Yaw = 24, IconFieldOfView = 38;

void OpenLocation(const CommandLine& commandLine) {
    engine::Scene& scene = engine::Scenes::Active();
    Scenery::Build(scene.Create("Scenery"), commandLine.Text("--name", "Italy"));

    engine::Camera& camera = scene.Create("Camera").Add<engine::Camera>();
    camera.FieldOfView = IconFieldOfView;
    camera.Transform().SetLocal({Viewpoint, engine::Euler(Pitch, Yaw, 0)});
}

const DeveloperScene locationScene{"location", "a location without players, as its icons show it (--name SCENE)",
                                   OpenLocation};

}  // namespace
