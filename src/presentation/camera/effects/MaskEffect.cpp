/*
 * Renders the marked objects into a mask, blurs a copy and lets the effect's material combine both
 * with the picture. OnCreate makes the hidden camera, which DrawMarked needs on every call.
 * MaskPass brackets the mask's render: its constructor sets the target and moves the objects, its
 * destructor undoes both.
 */
#include "presentation/camera/effects/MaskEffect.h"

#include <ranges>

#include "engine/render/Camera.h"
#include "engine/render/effects/ScreenPass.h"
#include "engine/scene/SceneObject.h"
#include "presentation/camera/effects/Highlighter.h"

namespace Outlining {
namespace {

/// The fewer, the wider the rim.
constexpr int BlurredMaskRows = 288;

/// While it lives, the marked objects are on their layer and the hidden camera draws into the mask.
class MaskPass {
public:
    MaskPass(engine::Camera& camera, const engine::TemporaryTarget& mask) : _camera(camera) {
        _camera.Target = mask.Shared();
        for (Highlighter* highlighter : Highlighter::AllInstances) highlighter->Activate();
    }

    MaskPass(const MaskPass&) = delete;

    /// Backwards, because a highlighter below another has found its objects already moved.
    ~MaskPass() {
        for (Highlighter* highlighter : Highlighter::AllInstances | std::views::reverse) highlighter->Deactivate();
        _camera.Target = nullptr;
    }

private:
    engine::Camera& _camera;
};

}  // namespace

MaskEffect::MaskEffect(std::string cameraName, std::string_view maskShader, std::string_view effectShader)
    : _material(effectShader), _cameraName(std::move(cameraName)), _maskMaterial(maskShader) {}

void MaskEffect::OnCreate() {
    engine::SceneObject& object = Object().CreateChild(_cameraName);
    object.Layer = Highlighter::HighlighterLayer;
    // Disabled from the start, because DrawMarked calls its Render by hand.
    _tempCamera = &object.Add<engine::Camera>([](engine::Camera& camera) { camera.SetEnabled(false); });
}

void MaskEffect::DrawMarked(const engine::ImageFrame& frame, glm::ivec2 maskSize) {
    _tempCamera->CopyFrom(frame.Camera);
    // These settings must follow CopyFrom, which would otherwise overwrite them. Black leaves the
    // mask empty wherever nothing marked is drawn.
    _tempCamera->Clear = engine::ClearMode::Color;
    _tempCamera->Background = engine::Color::Black;
    _tempCamera->LayerMask = engine::layer::Mask(Highlighter::HighlighterLayer);

    // At least one pixel each way, even if the caller's division has rounded a side down to 0.
    const engine::TemporaryTarget mask({.Size = glm::max(maskSize, 1)});
    {
        // Lives only in this block, so the objects are back on their own layers before the blur
        // and the final draw.
        const MaskPass pass(*_tempCamera, mask);
        _tempCamera->Render(&_maskMaterial);
    }

    const engine::TemporaryTarget blurred = engine::ScreenPass::Blurred(*mask, BlurredMaskRows);
    _material.SetTexture("_SceneTex", frame.Source.Texture());
    _material.SetTexture("_BlurTex", blurred->Texture());
    engine::ScreenPass::Draw(*mask, frame.Destination, _material);
}

}  // namespace Outlining
