#pragma once

#include "engine/render/Material.h"
#include "engine/render/TemporaryTarget.h"
#include "engine/render/effects/ImageEffect.h"

namespace engine {

/// An effect that only makes the picture prettier. All that a camera has work in one pass over it, because each pass
/// costs more than what it does: an effect gives that pass a small picture of its own, and how strongly it counts.
class Adornment : public ImageEffect {
public:
    ImageStep PlaceInChain() const final { return ImageStep::Adornments; }

    /// Draws all adornments of the camera, and its antialiasing; the chain asks only the first.
    void Apply(const ImageFrame& frame) final;

protected:
    /// `pass` has "Hidden/Image/Adornments", in which nothing counts yet.
    virtual TemporaryTarget Prepare(const ImageFrame& frame, Material& pass) = 0;
};

}  // namespace engine
