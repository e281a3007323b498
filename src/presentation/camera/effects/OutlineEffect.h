#pragma once

#include <optional>

#include "presentation/camera/effects/MaskEffect.h"

namespace Outlining {

enum class OutlineMode { Const, Pulse };

/// Draws a coloured line, steady or pulsing, around all that has a Highlighter. The CameraController switches it.
class OutlineEffect : public MaskEffect {
public:
    OutlineEffect() : MaskEffect("Outline Camera", "Hidden/Outline/Mask", "Hidden/Outline/Effect") {}

    /// The colour of the line; without one it is cyan.
    std::optional<engine::Color> CustomColor;

    OutlineMode Mode = OutlineMode::Const;

    /// From -1, unseen, to 1. It pulses on real time, because lessons pause the game.
    float Strength() const;

    engine::ImageStep PlaceInChain() const override { return engine::ImageStep::Outline; }
    void Apply(const engine::ImageFrame& frame) override;
};

}  // namespace Outlining
