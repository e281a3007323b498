#include "engine/sound/SoundSource.h"

#include "engine/sound/Mixer.h"

namespace engine {
namespace {

constexpr double FadeInSeconds = 0.8;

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
    WhileEnabled += Mixer::Current().Installed_E.Connect(this, &SoundSource::GoOnOnNewDevice);
}

void SoundSource::OnDisable() {
    Stop();
    for (const Voice& voice : _oneShots) Silence(voice.Channel);
    _oneShots.clear();
}

SoundSource::Voice SoundSource::Begin(const engine::Clip& clip, double fromSeconds) const {
    Voice voice{.Clip = clip, .Began = Mixer::Current().Now() - fromSeconds};
    StartOnDevice(voice);

    Mixer::Played_E.Raise({clip, Volume, SpatialBlend > 0 ? std::optional(Transform().Position()) : std::nullopt});
    return voice;
}

void SoundSource::StartOnDevice(Voice& voice) const {
    SoundDevice* device = Mixer::Current().Device();
    if (!device) return;

    const double position = voice.Clip->PositionAfter(voice.Age());
    if (position > 0) voice.FadesInFrom = Mixer::Current().Now();
    voice.Channel = device->Start(voice.Clip, position, MixOf(voice));
}

void SoundSource::GoOnOnNewDevice() {
    if (!IsPlaying()) _voice.reset();
    if (_voice) StartOnDevice(*_voice);
    std::erase_if(_oneShots, [](const Voice& voice) { return voice.HasEnded(); });
    for (Voice& voice : _oneShots) StartOnDevice(voice);
}

SoundMix SoundSource::MixOf(const Voice& voice) const {
    const Mixer& mixer = Mixer::Current();
    const SoundMix placed = mixer.Hear(Transform().ShownPosition());
    const double fade = voice.FadesInFrom ? std::min(1.0, (mixer.Now() - *voice.FadesInFrom) / FadeInSeconds) : 1;
    return {.Gain = Volume * voice.Clip->Volume * static_cast<float>(fade) * glm::mix(1.0f, placed.Gain, SpatialBlend),
            .Side = placed.Side * SpatialBlend};
}

void SoundSource::Remix() const {
    SoundDevice& device = *Mixer::Current().Device();
    if (_voice) device.SetMix(_voice->Channel, MixOf(*_voice));
    for (const Voice& voice : _oneShots) device.SetMix(voice.Channel, MixOf(voice));
}

}  // namespace engine
