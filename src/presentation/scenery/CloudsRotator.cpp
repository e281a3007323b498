#include "presentation/scenery/CloudsRotator.h"

#include "engine/math/Math.h"
#include "engine/math/Random.h"
#include "engine/scene/Clock.h"

/// So that not all of them turn in the same frame.
void CloudsRotator::OnStart() {
    if (globalOn) _timer += engine::Random::Cosmetic.Value() * globalFps;
}

void CloudsRotator::OnFrame() {
    _timer += engine::Time().GameDelta();
    if (!globalOn || _timer <= globalFps) return;

    _timer -= globalFps;
    Transform().SetLocalRotation(Transform().LocalRotation() * engine::Euler(0, speed * globalFps / 100, 0));
}
