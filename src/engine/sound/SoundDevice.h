#pragma once

#include <cstdint>
#include <glm/glm.hpp>
#include <memory>
#include <vector>

#include "engine/sound/SoundClip.h"

namespace engine {

/// How a sound reaches the two ears.
struct SoundMix {
    float Gain = 1;
    float Side = 0;  // -1 is the left loudspeaker alone, 1 the right; clips with two channels keep their own sides
};

/// The loudspeakers, through OpenAL. Only the Mixer and its sources speak to it, and the one opened last is heard.
class SoundDevice {
public:
    /// One clip being played. A channel that has ended may still be named: nothing happens.
    using Channel = std::uint64_t;

    /// None, with a line in the log, on a machine that cannot make a sound.
    static std::unique_ptr<SoundDevice> Open();

    /// A device that plays into memory, and only as far as Render asks.
    static std::unique_ptr<SoundDevice> OpenLoopback();

    ~SoundDevice();

    /// Its output has gone away for good: the sound server has ended, or the card was unplugged.
    bool IsLost() const;

    /// Has a worker decode the clip, so that it can start without delay. It stays for the device's life.
    void Prepare(const Clip& clip);

    /// Starts at once, or with the first Update after the clip is decoded.
    Channel Start(const Clip& clip, double fromSeconds, SoundMix mix);
    void SetMix(Channel channel, SoundMix mix);
    void Stop(Channel channel);

    /// What is started during a pause waits for its end.
    void SetPaused(bool isPaused);

    /// Called once a frame.
    void Update();

    /// What a loopback device plays next: x is the left loudspeaker, y the right.
    std::vector<glm::vec2> Render(double seconds);

private:
    struct State;

    explicit SoundDevice(std::unique_ptr<State> state);

    std::unique_ptr<State> _state;
};

}  // namespace engine
