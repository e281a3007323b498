#include "engine/sound/Mixer.h"

#include "engine/render/Camera.h"
#include "engine/scene/Clock.h"
#include "engine/scene/Engine.h"
#include "engine/scene/SceneObject.h"

namespace engine {
namespace {

/// Within this many metres of the listener a sound has its full volume.
constexpr float NearDistance = 9;
/// Far gentler than in nature: from the other baseline a stroke is 5 dB softer, and still tells when it was struck.
constexpr float Falloff = 0.6f;
/// Nothing is heard in one ear alone. So many metres beside the middle of the picture a sound is 7 dB louder in one
/// ear than in the other, wherever on a side line the ball strikes.
constexpr float WidestSide = 0.8f, WideDistance = 4;

constexpr double MostSecondsBetweenOpenings = 60;

float SideInPicture(glm::vec3 position) {
    const Camera* camera = Camera::Main();
    if (!camera) return 0;

    const float aside = (camera->ViewMatrix() * glm::vec4(position, 1)).x;
    return WidestSide * aside / glm::length(glm::vec2(aside, WideDistance));
}

}  // namespace

Mixer& Mixer::Current() {
    return Engine::Service<Mixer>();
}

void Mixer::FindDevice() {
    _everyFrame = Engine::At(Phase::Layout).Connect(this, &Mixer::Update);
    TryToOpenDevice();
}

void Mixer::Install(std::unique_ptr<SoundDevice> device) {
    if (!device) return;

    _device = std::move(device);
    _secondsBetweenOpenings = 1;
    _device->SetPaused(_standsSince.has_value());
    _everyFrame = Engine::At(Phase::Layout).Connect(this, &Mixer::Update);
    Installed_E.Raise();
}

void Mixer::Prepare(std::span<const Clip> clips) const {
    for (const Clip& clip : clips) {
        if (_device && clip) _device->Prepare(clip);
    }
}

void Mixer::SetPaused(bool isPaused) {
    _isPaused = isPaused;
    StandOrRun();
}

double Mixer::Now() const {
    return _standsSince.value_or(Time().Real()) - _stood;
}

SoundMix Mixer::Hear(glm::vec3 position) const {
    const glm::vec3 listener = Listener ? Listener->Transform().ShownPosition() : glm::vec3(0);
    const float distance = std::max(NearDistance, glm::distance(position, listener));
    return {.Gain = std::pow(NearDistance / distance, Falloff), .Side = SideInPicture(position)};
}

void Mixer::Update() {
    if (!_device || _device->IsLost()) TryToOpenDevice();
    if (!_device) return;

    StandOrRun();
    Mixing_E.Raise();
    _device->Update();
}

/// Until there is an output again, the lost device swallows what is played. Many machines never have one, and the
/// system's libraries complain at each attempt, so these become rarer there.
void Mixer::TryToOpenDevice() {
    if (Time().Real() < _nextOpening) return;

    if (!_device) _secondsBetweenOpenings = std::min(2 * _secondsBetweenOpenings, MostSecondsBetweenOpenings);
    _nextOpening = Time().Real() + _secondsBetweenOpenings;
    Install(SoundDevice::Open());
}

void Mixer::StandOrRun() {
    const bool stands = _isPaused || (_device && Engine::IsPaused());
    if (stands == _standsSince.has_value()) return;

    if (stands) {
        _standsSince = Time().Real();
    } else {
        _stood += Time().Real() - *std::exchange(_standsSince, std::nullopt);
    }
    if (_device) _device->SetPaused(stands);
}

}  // namespace engine
