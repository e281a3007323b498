#include "ui/framework/effects/DustEffect.h"

#include "engine/math/Math.h"
#include "engine/ui/graphics/Graphic.h"

namespace {

constexpr float VanishSeconds = 0.4f;
constexpr float PulseSeconds = 0.55f;
constexpr float PulseScale = 1.3f;

engine::Graphic& GraphicOf(const engine::SceneObject& object) {
    return *engine::Ref(object.Get<engine::Graphic>());
}

}  // namespace

void DustEffect::Appear(bool immediately) {
    GraphicOf(Object()).CrossFadeOpacity(1, /*seconds*/ 0);
    _pulse.Play(*this, immediately ? 0 : PulseSeconds, engine::Ease::Linear,
                [this](float progress) { Rectangle().Scale = glm::vec2(engine::Lerp(PulseScale, 1, progress)); });
}

void DustEffect::Vanish(bool immediately) {
    GraphicOf(Object()).CrossFadeOpacity(0, immediately ? 0 : VanishSeconds);
}
