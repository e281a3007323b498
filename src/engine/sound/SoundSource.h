#pragma once

#include <optional>
#include <vector>

#include "engine/scene/Component.h"
#include "engine/sound/SoundDevice.h"

namespace engine {

/// Plays one clip at a time from its object's place, and any number of one-shots beside it. It falls silent when it
/// is disabled. A clip with a loop plays until it is stopped. What starts in its middle fades in.
class SoundSource : public Component {
public:
    /// 0 to 1; it acts on what is playing, one-shots included.
    float Volume = 1;

    /// 0 is flat: equally loud in both ears from anywhere. 1 is fully positional.
    float SpatialBlend = 0;

    const engine::Clip& Clip() const { return _clip; }

    /// Stops the clip that there was.
    void SetClip(engine::Clip clip);

    /// Plays the clip from the position that was set while nothing played, else from the beginning.
    void Play();
    void Stop();
    bool IsPlaying() const;

    /// How far the clip has played, in seconds.
    double Position() const;
    void SetPosition(double seconds);

    /// Plays a clip once beside the source's own, which goes on.
    void PlayOneShot(const engine::Clip& clip);

protected:
    void OnEnable() override;
    void OnDisable() override;

private:
    struct Voice {
        engine::Clip Clip;
        double Began = 0;  // when it was at position 0, on the mixer's clock
        std::optional<double> FadesInFrom = {};
        SoundDevice::Channel Channel = 0;

        double Age() const;
        bool HasEnded() const { return !Clip->IsLoop() && Age() >= Clip->Length(); }
    };

    Voice Begin(const engine::Clip& clip, double fromSeconds) const;
    void StartOnDevice(Voice& voice) const;
    void GoOnOnNewDevice();
    SoundMix MixOf(const Voice& voice) const;
    void Remix() const;

    engine::Clip _clip;
    double _cue = 0;
    std::optional<Voice> _voice;
    std::vector<Voice> _oneShots;
};

}  // namespace engine
