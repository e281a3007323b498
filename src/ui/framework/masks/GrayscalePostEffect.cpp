#include "ui/framework/masks/GrayscalePostEffect.h"

#include "core/session/Grid.h"
#include "engine/platform/Screen.h"
#include "engine/render/Camera.h"
#include "engine/render/effects/ScreenPass.h"
#include "engine/scene/Engine.h"
#include "engine/ui/files/LayoutClass.h"
#include "presentation/camera/CameraController.h"
#include "presentation/club/EnviromentController.h"

namespace {

constexpr std::string_view GreyShaders[] = {"Hidden/Grayscale/Fill", "Hidden/Grayscale/Circle", "Hidden/Grayscale/Rect",
                                            "Hidden/Grayscale/Trapezium"};

const engine::LayoutClass<Grayscaler> grayscalerClass{"Grayscaler"};

}  // namespace

GrayscalePostEffect* GrayscalePostEffect::OfMainCamera() {
    if (!Grid::ENV || !Grid::ENV->CameraController || !Grid::ENV->CameraController->MainCamera) return nullptr;
    return &Grid::ENV->CameraController->gspe();
}

void GrayscalePostEffect::Apply(const engine::ImageFrame& frame) {
    engine::ScreenPass::Draw(frame.Source, frame.Destination, PreparedMaterial());
}

const engine::Material& GrayscalePostEffect::PreparedMaterial() {
    const auto kind = static_cast<std::size_t>(type);
    engine::Material& material = _materials.at(kind) ? *_materials[kind] : _materials[kind].emplace(GreyShaders[kind]);
    if (type == GrayscalePostEffectType::TypeFill) return material;

    material.SetFloat("_Threshold", threshold);
    material.SetFloat("_H2W", 1 / engine::Screen::Aspect());
    if (type == GrayscalePostEffectType::TypeTrapezium) {
        UpdateTrapezium(material);
    } else {
        material.SetFloat("_CenterX", centerX);
        material.SetFloat("_CenterY", centerY);
        material.SetFloat("_Radius", radius);
        material.SetFloat("_Width", width);
        material.SetFloat("_Height", height);
    }
    return material;
}

void GrayscalePostEffect::UpdateTrapezium(engine::Material& material) const {
    constexpr const char* names[][2] = {{"_Ax", "_Ay"}, {"_Bx", "_By"}, {"_Cx", "_Cy"}, {"_Dx", "_Dy"}};
    for (std::size_t i = 0; i < area.size(); ++i) {
        const glm::vec3 corner = engine::Ref(engine::Camera::Main())->WorldToViewport(area[i]);
        material.SetFloat(names[i][0], corner.x);
        material.SetFloat(names[i][1], corner.y);
    }
}

void Grayscaler::OnEnable() {
    GrayscalePostEffect* effect = GrayscalePostEffect::OfMainCamera();
    if (!effect) return;

    effect->SetEnabled(true);
    effect->type = GrayscalePostEffect::GrayscalePostEffectType::TypeFill;
}

void Grayscaler::OnDisable() {
    if (engine::Engine::IsQuitting()) return;
    if (GrayscalePostEffect* effect = GrayscalePostEffect::OfMainCamera()) effect->SetEnabled(false);
}
