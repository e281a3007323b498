#pragma once

#include "engine/render/RenderTarget.h"
#include "presentation/camera/effects/MaskEffect.h"

namespace Outlining {

/// Lets all that has a Highlighter stand out in a warm glow. The CameraController switches it.
class HighlightingEffect : public MaskEffect {
public:
    HighlightingEffect()
        : MaskEffect("Highlighter Camera", "Hidden/Highlighting/Mask", "Hidden/Highlighting/Outline") {}

    engine::ImageStep PlaceInChain() const override { return engine::ImageStep::Highlight; }
    void Apply(const engine::ImageFrame& frame) override { DrawMarked(frame, frame.Source.Size()); }
};

}  // namespace Outlining
