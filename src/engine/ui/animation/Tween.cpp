#include "engine/ui/animation/Tween.h"

#include "engine/math/Math.h"
#include "engine/scene/Clock.h"
#include "engine/scene/Engine.h"

namespace engine {

struct Tween::Run {
    Ref<Component> Owner;
    float Seconds;
    engine::Ease Ease;
    std::function<void(float)> Step;
    float Progress = 0;
};

namespace {

class Tweens {
public:
    void Add(std::weak_ptr<Tween::Run> run) { _runs.push_back(std::move(run)); }

private:
    void Advance() {
        for (std::size_t i = 0, count = _runs.size(); i < count; ++i) {
            const auto run = _runs[i].lock();
            if (!run || !run->Owner) continue;
            run->Progress =
                run->Owner->IsActiveAndEnabled() ? Min(run->Progress + Time().RealDelta() / run->Seconds, 1) : 1;
            const float eased = Eased(run->Ease, run->Progress);
            if (eased == 1) run->Progress = 1;  // rounding may get there early, and the end must come only once
            Guarded([&] { run->Step(eased); });
        }
        std::erase_if(_runs, [](const auto& watched) {
            const auto run = watched.lock();
            return !run || run->Progress == 1;
        });
    }

    std::vector<std::weak_ptr<Tween::Run>> _runs;
    Connection _everyFrame = Engine::At(Phase::FrameAnimators).Connect(this, &Tweens::Advance);
};

}  // namespace

float Eased(Ease ease, float progress) {
    const float t = Clamp01(progress), rest = 1 - t;
    switch (ease) {
        case Ease::In: return t * t * t;
        case Ease::Out: return 1 - rest * rest * rest;
        case Ease::Both: return SmoothStep(0, 1, t);
        case Ease::Jump: return t < 1 ? 0 : 1;
        default: return t;
    }
}

void Tween::Play(Component& owner, float seconds, Ease ease, std::function<void(float)> step) {
    Stop();
    if (seconds <= 0 || !owner.IsActiveAndEnabled()) return step(1);
    _run = std::make_shared<Run>(Run{&owner, seconds, ease, std::move(step)});
    Engine::Service<Tweens>().Add(_run);
}

bool Tween::IsPlaying() const {
    return _run && _run->Progress < 1;
}

}  // namespace engine
