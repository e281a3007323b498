#include "presentation/scenery/GatsbyFireWorks.h"

#include "engine/scene/Clock.h"
#include "engine/scene/SceneObject.h"

const engine::ParticleSettings GatsbyFireWorks::Stars{.Burst = 90,
                                                      .Repeats = 7,
                                                      .RepeatSeconds = 0.9f,
                                                      .RepeatScatter = {26, 9, 12},
                                                      .MaxParticles = 360,
                                                      .Speed = {9, 17},
                                                      .Seconds = {1.3f, 2.6f},
                                                      .Gravity = 4,
                                                      .Drag = 1.4f,
                                                      .StartSize = 0.7f,
                                                      .EndSize = 0.35f,
                                                      .Streak = 0.12f};

void GatsbyFireWorks::OnStart() {
    _particles = Object().Get<engine::ParticleSystem>();
    _timeLeft = Delay;
}

void GatsbyFireWorks::OnFrame() {
    if (!_particles || (_timeLeft -= engine::Time().GameDelta()) >= 0) return;

    _timeLeft = Delay;
    _particles->Play();
}
