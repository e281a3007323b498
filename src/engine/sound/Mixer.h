#pragma once

#include <optional>

#include "engine/base/Event.h"
#include "engine/base/Ref.h"
#include "engine/sound/SoundDevice.h"

namespace engine {

class SceneObject;

/// What all sound sources share: the listener, the pause, and the device if there is one. Without a device everything
/// is accepted, and positions advance with the clock.
class Mixer {
public:
    struct Played {
        engine::Clip Clip;
        float Volume;                       // the source's
        std::optional<glm::vec3> Position;  // none for a flat sound
    };

    /// For every clip that starts, heard or not.
    static inline Event<const Played&> Played_E;

    static Mixer& Current();

    /// Tells how far away a sound is, by its shown position; none is the origin. The main camera tells its side.
    Ref<SceneObject> Listener;

    /// Opens the system's output, now or as soon as there is one.
    void FindDevice();
    /// What is playing goes on there, from where it would be by now. None is the same as no call.
    void Install(std::unique_ptr<SoundDevice> device);
    SoundDevice* Device() const { return _device.get(); }

    /// For clips that must not be late the first time.
    void Prepare(std::span<const Clip> clips) const;

    /// A flag, not a counter. A device also rests while the window is minimised.
    void SetPaused(bool isPaused);
    bool IsPaused() const { return _isPaused; }

    /// Seconds of real time without the pauses: the time scale does not touch playback.
    double Now() const;

    /// How a sound of full volume is heard from this place.
    SoundMix Hear(glm::vec3 position) const;

    /// In every frame of a mixer with a device, when everything stands where it will be shown.
    Event<> Mixing_E;

    /// The device is a new one, which plays nothing yet.
    Event<> Installed_E;

private:
    void Update();
    void TryToOpenDevice();
    void StandOrRun();

    std::unique_ptr<SoundDevice> _device;
    Connection _everyFrame;
    bool _isPaused = false;
    std::optional<double> _standsSince;
    double _stood = 0;
    double _nextOpening = 0, _secondsBetweenOpenings = 1;
};

}  // namespace engine
