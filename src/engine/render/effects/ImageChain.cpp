#include "engine/render/effects/ImageChain.h"

#include <algorithm>
#include <array>

#include "engine/base/Exception.h"
#include "engine/render/Camera.h"
#include "engine/render/TemporaryTarget.h"
#include "engine/render/device/Graphics.h"
#include "engine/scene/SceneObject.h"

namespace engine {

ImageChain::ImageChain(Camera& camera) : _camera(camera) {
    for (Component& component : camera.Object().Components()) {
        auto* effect = component.IsActiveAndEnabled() ? dynamic_cast<ImageEffect*>(&component) : nullptr;
        if (effect) _effects.push_back(effect);
    }
    _readsDepth = std::ranges::any_of(_effects, &ImageEffect::ReadsDepth);
    std::ranges::stable_sort(_effects, {}, &ImageEffect::PlaceInChain);

    // The first adornment draws the others too.
    const auto [rest, end] = std::ranges::unique(_effects, [](const ImageEffect* first, const ImageEffect* next) {
        return first->PlaceInChain() == ImageStep::Adornments && next->PlaceInChain() == ImageStep::Adornments;
    });
    _effects.erase(rest, end);
}

RenderTargetFormat ImageChain::SceneFormat() const {
    return {.Size = _camera.PixelSize(), .DepthBits = 24, .HasDepthTexture = _readsDepth};
}

void ImageChain::Run(RenderTarget& scene) const {
    std::array<std::optional<TemporaryTarget>, 2> between;  // each is written while the other is read
    RenderTarget* source = &scene;
    for (std::size_t index = 0; index < _effects.size(); ++index) {
        RenderTarget* destination = _camera.Target.get();
        if (index + 1 < _effects.size()) destination = &*between[index % 2].emplace(RenderTargetFormat{scene.Size()});

        if (!Guarded([&] { _effects[index]->Apply({_camera, *source, destination, scene}); })) {
            Graphics::Current().Copy(*source, destination);
        }
        source = destination;
    }
    Graphics::Current().SetTarget(_camera.Target.get());
}

}  // namespace engine
