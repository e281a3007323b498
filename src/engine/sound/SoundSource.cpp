#include "engine/sound/SoundSource.h"

#include "engine/sound/Mixer.h"

namespace engine {
namespace {

void Silence(SoundDevice::Channel channel) {
    if (SoundDevice* device = Mixer::Current().Device()) device->Stop(channel);
}

}  // namespace

double SoundSource::Voice::Age() const {
    return Mixer::Current().Now() - Began;
}

void SoundSource::SetClip(engine::Clip clip) {
    Stop();
    _clip = std::move(clip);
}

void SoundSource::Play() {
    const double from = _cue;
    Stop();
    if (_clip && IsActiveAndEnabled()) _voice = Begin(_clip, from);
}

void SoundSource::Stop() {
    if (_voice) Silence(_voice->Channel);
    _voice.reset();
    _cue = 0;
}

bool SoundSource::IsPlaying() const {
    return _voice && !_voice->HasEnded();
}

double SoundSource::Position() const {
    return IsPlaying() ? _clip->PositionAfter(_voice->Age()) : _cue;
}

void SoundSource::SetPosition(double seconds) {
    _cue = _clip ? _clip->PositionAfter(seconds) : 0;
    if (IsPlaying()) Play();
}

void SoundSource::PlayOneShot(const engine::Clip& clip) {
    if (!clip || !IsActiveAndEnabled()) return;

    std::erase_if(_oneShots, [](const Voice& voice) { return voice.HasEnded(); });
    _oneShots.push_back(Begin(clip, 0));
}

void SoundSource::OnEnable() {
    WhileEnabled += Mixer::Current().Mixing_E.Connect(this, &SoundSource::Remix);
}

void SoundSource::OnDisable() {
    Stop();
    for (const Voice& voice : _oneShots) Silence(voice.Channel);
    _oneShots.clear();
}

SoundSource::Voice SoundSource::Begin(const engine::Clip& clip, double fromSeconds) const {
    const Mixer& mixer = Mixer::Current();
    Voice voice{.Clip = clip, .Began = mixer.Now() - fromSeconds};
    if (mixer.Device()) voice.Channel = mixer.Device()->Start(clip, fromSeconds, MixOf(*clip));

    Mixer::Played_E.Raise({clip, Volume, SpatialBlend > 0 ? std::optional(Transform().Position()) : std::nullopt});
    return voice;
}

SoundMix SoundSource::MixOf(const SoundClip& clip) const {
    const SoundMix placed = Mixer::Current().Hear(Transform().ShownPosition());
    return {.Gain = Volume * clip.Volume * glm::mix(1.0f, placed.Gain, SpatialBlend),
            .Side = placed.Side * SpatialBlend};
}

void SoundSource::Remix() const {
    SoundDevice& device = *Mixer::Current().Device();
    if (_voice) device.SetMix(_voice->Channel, MixOf(*_voice->Clip));
    for (const Voice& voice : _oneShots) device.SetMix(voice.Channel, MixOf(*voice.Clip));
}

}  // namespace engine
