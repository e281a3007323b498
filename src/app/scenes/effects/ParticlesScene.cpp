#include "app/CommandLine.h"
#include "app/DeveloperScenes.h"
#include "app/Exhibition.h"
#include "core/session/Grid.h"
#include "engine/scene/Clock.h"
#include "engine/scene/Scene.h"
#include "match/referee/CharactersManager.h"
#include "presentation/camera/CameraController.h"
#include "presentation/club/EnviromentController.h"
#include "presentation/effects/VFXController.h"

namespace {

/// Shows a power shot's sparks every second, and the dust of an invisible character that sprints to and fro.
class ParticleShow : public engine::Component {
protected:
    void OnStart() override {
        _sparks = &AddEffect(VFXController::PowerShotSparks, {-1.5f, 1, -8});
        _dust = &AddEffect(VFXController::SprintDust, {0, 0, -7});
        _dust->Play();
        Every(0, 1, [this] { _sparks->Play(); });
    }

private:
    engine::ParticleSystem& AddEffect(const engine::ParticleSettings& settings, glm::vec3 position) {
        auto& effect = Object().CreateChild("Effect").Add<engine::ParticleSystem>();
        effect.Settings = settings;
        effect.Transform().SetPosition(position);
        return effect;
    }

    void OnFrame() override {
        _dust->Transform().SetPosition({engine::PingPong(5 * static_cast<float>(engine::Time().Game()), 4), 0, -7});
    }

    engine::Ref<engine::ParticleSystem> _sparks, _dust;
};

void OpenParticles(const CommandLine&) {
    Exhibition::Prepare();
    Grid::CHM->SetCharactersVisibility(false);
    Grid::ENV->ShowClub();
    Grid::ENV->CameraController->SetCameraParams(nullptr, {0, 2.5f, -15}, engine::Euler(12, 0, 0), /*duration*/ 0);
    engine::Scenes::Active().Create("Particles").Add<ParticleShow>();
}

const DeveloperScene particlesScene{"particles", "the sparks of a power shot and the dust of a sprint", OpenParticles};

}  // namespace
