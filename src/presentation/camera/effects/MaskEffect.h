#pragma once

#include <string>

#include "engine/render/Material.h"
#include "engine/render/effects/ImageEffect.h"

namespace Outlining {

/// What outline and highlighting share: a hidden camera draws all that has a Highlighter into a mask, and the rim by
/// which the blurred mask exceeds the sharp one is laid over the picture.
class MaskEffect : public engine::ImageEffect {
protected:
    MaskEffect(std::string cameraName, std::string_view maskShader, std::string_view effectShader);

    void OnCreate() override;

    /// Combines the frame with a mask of this size, through `_material`.
    void DrawMarked(const engine::ImageFrame& frame, glm::ivec2 maskSize);

    engine::Material _material;

private:
    std::string _cameraName;
    engine::Material _maskMaterial;
    engine::Ref<engine::Camera> _tempCamera;
};

}  // namespace Outlining
