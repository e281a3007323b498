#include "app/CommandLine.h"
#include "app/DeveloperScenes.h"
#include "engine/Scene.h"
#include "engine/render/Camera.h"
#include "presentation/Scenery.h"

using namespace engine;

namespace {

void Open(const CommandLine& commandLine) {
    Scenery::Build(Scenes::Active().Create("Scenery"), "Italy");
    Camera& camera = Scenes::Active().Create("Camera").Add<Camera>();
    camera.FieldOfView = 42;
    if (commandLine.Text("--view") == "club")
        camera.Transform().SetLocal({{17.3f, 2, -5.3f}, Euler({5.7f, -33.5f, 0})});
    else
        camera.Transform().SetLocal({{0, 7, -23.8f}, Euler({17, 0, 0})});
}

const DeveloperScene scene{"court", "the clay club (--view match|club)", Open};

}  // namespace
