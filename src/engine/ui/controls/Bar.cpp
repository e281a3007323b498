#include "engine/ui/controls/Bar.h"

namespace engine {

void Bar::Go(float value, float seconds) {
    _value = Clamp01(value);
    _run.Play(*this, seconds, Ease::Out, [this, from = _filling->FillAmount()](float progress) {
        _filling->SetFillAmount(progress < 1 ? Lerp(from, _value, progress) : _value);
    });
}

}  // namespace engine
