#include "engine/sound/Mixer.h"

#include "engine/scene/Clock.h"
#include "engine/scene/Engine.h"
#include "engine/scene/SceneObject.h"

namespace engine {
namespace {

/// Within this many metres a sound has its full volume, and leaves the middle only as far as it lies aside.
constexpr float NearDistance = 9;
/// Far gentler than in nature: from the other baseline a stroke is 5 dB softer, and still tells when it was struck.
constexpr float Falloff = 0.6f;
/// Nothing is heard in one ear alone.
constexpr float WidestSide = 0.6f;

}  // namespace

Mixer& Mixer::Current() {
    return Engine::Service<Mixer>();
}

void Mixer::Install(std::unique_ptr<SoundDevice> device) {
    if (!device) return;

    _device = std::move(device);
    _device->SetPaused(_standsSince.has_value());
    _everyFrame = Engine::At(Phase::Layout).Connect(this, &Mixer::Update);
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
    const glm::vec3 way = position - (Listener ? Listener->Transform().ShownPosition() : glm::vec3(0));
    const float distance = std::max(NearDistance, glm::length(way));
    return {.Gain = std::pow(NearDistance / distance, Falloff), .Side = WidestSide * way.x / distance};
}

void Mixer::Update() {
    StandOrRun();
    Mixing_E.Raise();
    _device->Update();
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
