#include "app/CommandLine.h"
#include "app/DeveloperScenes.h"
#include "engine/Math.h"
#include "engine/Scene.h"
#include "engine/render/Camera.h"
#include "presentation/Scenery.h"

namespace {

/// From above a near corner, across the court to the club house.
constexpr glm::vec3 Viewpoint{-7.5f, 7.5f, -13};
constexpr float Pitch = 13, Yaw = 24, FieldOfView = 38;

void Open(const CommandLine& commandLine) {
    engine::Scene& scene = engine::Scenes::Active();
    Scenery::Build(scene.Create("Scenery"), commandLine.Text("--name", "Italy"));

    engine::Camera& camera = scene.Create("Camera").Add<engine::Camera>();
    camera.FieldOfView = FieldOfView;
    camera.Transform().SetLocal({Viewpoint, engine::Euler(Pitch, Yaw, 0)});
}

const DeveloperScene scene{"location", "a location without players, as its icons show it (--name SCENE)", Open};

}  // namespace
