#include "support/SoundRig.h"

#include "engine/sound/Mixer.h"

using namespace engine;

SoundRig::SoundRig(TestRig& rig) : _rig(rig) {
    Mixer::Current().Install(SoundDevice::OpenLoopback());
}

glm::vec2 SoundRig::Listen(double seconds) {
    glm::vec2 energy(0);
    float count = 0;
    for (long frames = std::lround(seconds / Clock::Step); frames > 0; --frames) {
        _rig.Settle();  // decoding takes the machine's time, not the rig's
        _rig.Frames(1);
        for (const glm::vec2& sample : Mixer::Current().Device()->Render(Clock::Step)) {
            energy += sample * sample;
            ++count;
        }
    }
    return glm::sqrt(energy / count);
}
