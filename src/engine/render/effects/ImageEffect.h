#pragma once

#include <span>

#include "engine/scene/Component.h"

namespace engine {

class Camera;
class ImageEffect;
class RenderTarget;

/// The order in which the effects of a camera work on its picture.
enum class ImageStep { Adornments, Antialiasing, Outline, Highlight, Greyscale };

/// What an effect is given for one picture.
struct ImageFrame {
    engine::Camera& Camera;
    const RenderTarget& Source;
    RenderTarget* Destination;              // none is the screen
    const RenderTarget& Scene;              // before all effects; it has a depth texture if one of them reads the depth
    std::span<ImageEffect* const> Effects;  // all that the picture goes through
};

/// Beside a camera: changes every picture of it while it is enabled, and costs nothing while it is not. The interface
/// is drawn afterwards and stays as it is.
class ImageEffect : public Component {
public:
    virtual ImageStep PlaceInChain() const = 0;
    virtual bool ReadsDepth() const { return false; }

    /// Must fill the whole destination. If it throws, that is logged and the picture goes on without this effect.
    virtual void Apply(const ImageFrame& frame) = 0;
};

}  // namespace engine
