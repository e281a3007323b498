#pragma once

#include <vector>

#include "engine/render/RenderTarget.h"
#include "engine/render/effects/ImageEffect.h"

namespace engine {

/// The effects that one picture of a camera goes through.
class ImageChain {
public:
    ImageChain(Camera& camera, std::vector<ImageEffect*> effects);

    /// The enabled effects on the same object as the camera.
    static std::vector<ImageEffect*> EnabledOf(const Camera& camera);

    bool IsEmpty() const { return _steps.empty(); }

    /// The format of the target that the scene must be drawn into.
    RenderTargetFormat SceneFormat() const;

    /// Takes the scene through all effects, into the camera's target.
    void Run(RenderTarget& scene) const;

private:
    Camera& _camera;
    std::vector<ImageEffect*> _effects;
    std::vector<ImageEffect*> _steps;
    bool _readsDepth = false;
};

}  // namespace engine
