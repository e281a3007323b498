#include "engine/render/effects/ImageChain.h"

#include <algorithm>
#include <array>

#include "engine/base/Exception.h"
#include "engine/render/Camera.h"
#include "engine/render/TemporaryTarget.h"
#include "engine/render/device/Graphics.h"
#include "engine/scene/SceneObject.h"

namespace engine {

ImageChain::ImageChain(Camera& camera, std::vector<ImageEffect*> effects)
    : _camera(camera), _effects(std::move(effects)), _steps(_effects) {
    _readsDepth = std::ranges::any_of(_effects, &ImageEffect::ReadsDepth);
    std::ranges::stable_sort(_steps, {}, &ImageEffect::PlaceInChain);

    // The first adornment draws the others too, and the antialiasing.
    const auto [rest, end] = std::ranges::unique(_steps, [](const ImageEffect* first, const ImageEffect* next) {
        return first->PlaceInChain() == ImageStep::Adornments && next->PlaceInChain() == ImageStep::Adornments;
    });
    _steps.erase(rest, end);
    if (!_steps.empty() && _steps.front()->PlaceInChain() == ImageStep::Adornments) {
        std::erase_if(_steps, [](const ImageEffect* step) { return step->PlaceInChain() == ImageStep::Antialiasing; });
    }
}

std::vector<ImageEffect*> ImageChain::EnabledOf(const Camera& camera) {
    std::vector<ImageEffect*> effects;
    for (Component& component : camera.Object().Components()) {
        auto* effect = component.IsActiveAndEnabled() ? dynamic_cast<ImageEffect*>(&component) : nullptr;
        if (effect) effects.push_back(effect);
    }
    return effects;
}

RenderTargetFormat ImageChain::SceneFormat() const {
    return {.Size = _camera.PixelSize(), .DepthBits = 24, .HasDepthTexture = _readsDepth};
}

void ImageChain::Run(RenderTarget& scene) const {
    std::array<std::optional<TemporaryTarget>, 2> between;  // each is written while the other is read
    RenderTarget* source = &scene;
    for (std::size_t index = 0; index < _steps.size(); ++index) {
        RenderTarget* destination = _camera.Target.get();
        if (index + 1 < _steps.size()) destination = &*between[index % 2].emplace(RenderTargetFormat{scene.Size()});

        if (!Guarded([&] { _steps[index]->Apply({_camera, *source, destination, scene, _effects}); })) {
            Graphics::Current().Copy(*source, destination);
        }
        source = destination;
    }
    Graphics::Current().SetTarget(_camera.Target.get());
}

}  // namespace engine
