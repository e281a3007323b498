#include <iostream>
#include <optional>

#include "app/CommandLine.h"
#include "app/DeveloperScenes.h"
#include "app/Exhibition.h"
#include "devtools/MatchWatcher.h"
#include "engine/Math.h"
#include "engine/Random.h"
#include "engine/Scene.h"
#include "engine/render/Camera.h"
#include "match/referee/Judge.h"
#include "presentation/Scenery.h"

namespace {

/// Plays one exhibition match after the other, each with the next seed, and prints how they ended.
class EndlessExhibition : public engine::Component {
public:
    void Play(std::int32_t seed) {
        _watcher.reset();
        Exhibition::Start(Exhibition::Describe(seed));
        _watcher.emplace();
    }

private:
    void OnFrame() override {
        if (!_watcher || !_watcher->HasMatchEnded()) return;

        std::cout << _watcher->Report().ToString() << std::endl;
        Play(static_cast<std::int32_t>(std::int64_t{_watcher->Report().Seed} + 1));
    }

    std::optional<MatchWatcher> _watcher;
};

void AddCamera(engine::Scene& scene) {
    engine::SceneObject& camera = scene.Create("Camera");
    camera.Add<engine::Camera>().FieldOfView = 42;
    camera.Transform().SetLocal({{0, 7, -23.8f}, engine::Euler(17, 0, 0)});
}

void Open(const CommandLine& commandLine) {
    Exhibition::Prepare();
    engine::Scene& scene = engine::Scenes::Active();
    Scenery::Build(scene.Create("Scenery"), "Italy");
    AddCamera(scene);

    const std::int32_t anySeed = engine::Random::Cosmetic.Range(1, 1'000'000);
    scene.Create("Exhibition").Add<EndlessExhibition>().Play(commandLine.Integer("--match", anySeed));
}

const DeveloperScene scene{"match", "two computer players play tiebreaks on clay (--match SEED)", Open};

}  // namespace
