#include "presentation/scenery/GatsbyFireWorks.h"

#include "engine/scene/Clock.h"
#include "engine/scene/SceneObject.h"

const engine::ParticleSettings GatsbyFireWorks::Stars{.Burst = 110,
                                                      .Repeats = 7,
                                                      .RepeatSeconds = 0.9f,
                                                      .RepeatScatter = {50, 14, 16},
                                                      .MaxParticles = 440,
                                                      .Speed = {20, 34},
                                                      .Seconds = {1.3f, 2.6f},
                                                      .Gravity = 7,
                                                      .Drag = 1.5f,
                                                      .StartSize = 1.3f,
                                                      .EndSize = 0.6f,
                                                      .Streak = 0.15f};

void GatsbyFireWorks::OnStart() {
    _particles = Object().Get<engine::ParticleSystem>();
    _timeLeft = Delay;
}

void GatsbyFireWorks::OnFrame() {
    if (!_particles || (_timeLeft -= engine::Time().GameDelta()) >= 0) return;

    _timeLeft = Delay;
    _particles->Play();
}
