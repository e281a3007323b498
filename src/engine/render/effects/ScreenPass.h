#pragma once

#include "engine/render/Material.h"
#include "engine/render/TemporaryTarget.h"

/// Drawing over the whole of a target. The shaders for it include "Include/ScreenPass".
namespace engine::ScreenPass {

/// Draws `source` through the material, whose shader finds it as `_MainTex`. The destination, none for the screen, is
/// afterwards the device's target.
void Draw(const RenderTarget& source, RenderTarget* destination, const Material& material);

/// A smaller, blurred copy of the same shape. The blur reaches about four of its rows, so that it looks alike on
/// screens of every size.
TemporaryTarget Blurred(const RenderTarget& source, int rows);

}  // namespace engine::ScreenPass
