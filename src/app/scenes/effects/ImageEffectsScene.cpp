#include <algorithm>
#include <sstream>

#include "app/CommandLine.h"
#include "app/DeveloperScenes.h"
#include "core/session/Grid.h"
#include "engine/base/Format.h"
#include "engine/render/Camera.h"
#include "engine/render/CameraLight.h"
#include "engine/render/RenderTarget.h"
#include "engine/render/Shapes.h"
#include "engine/render/renderers/SpriteRenderer.h"
#include "engine/scene/Scene.h"
#include "engine/ui/files/LayoutClass.h"
#include "match/character/model/Character.h"
#include "match/referee/CharactersManager.h"
#include "presentation/camera/CameraController.h"
#include "presentation/camera/effects/CameraRenderSettings.h"
#include "presentation/camera/effects/Highlighter.h"
#include "presentation/camera/effects/OutlineEffect.h"
#include "presentation/club/EnviromentController.h"
#include "ui/framework/masks/Blackouts.h"
#include "ui/framework/masks/GrayscalePostEffect.h"

namespace {

using Adornment = CameraController::PostEffects;
using GreyShape = GrayscalePostEffect::GrayscalePostEffectType;

constexpr std::array NearHalf{glm::vec3(-4.1f, 0, -11.9f), glm::vec3(4.1f, 0, 0)};

/// Keeps the clear part of a dark veil at its place in the scene when the camera moves.
class VeilInScene : public engine::Component {
    void OnLateFrame() override {
        if (auto* court = Object().Get<BlackoutTrapezium>()) court->UpdateForPoints({}, NearHalf);
        if (auto* spot = Object().Get<BlackoutCircle>()) {
            constexpr float chestHeight = 1.3f, radius = 90;
            const glm::vec3 player = Grid::CHM->PlayerCharacter()->RootTransform().Position();
            const glm::vec2 center = spot->WorldToRectPoint(player + engine::Direction::Up * chestHeight);
            spot->UpdateForCircle(center.x, center.y, radius);
        }
    }
};
const engine::LayoutClass<VeilInScene> veilInSceneClass{"VeilInScene"};

template <Adornment Type> void Adorn(CameraController& cameras) {
    cameras.SetPostEffect(Type, true);
}

template <GreyShape Shape> void GreyAround(CameraController& cameras) {
    GrayscalePostEffect& grey = cameras.gspe();
    grey.type = Shape;
    grey.width = grey.height = 0.4f;
    grey.SetTrapeziumArea(NearHalf);
    grey.SetEnabled(true);
}

void Veil(std::string_view mask) {
    engine::Template::FromText(engine::Format(R"(<Screen><Panel class="{0} VeilInScene"/></Screen>)", mask))
        .Instantiate();
}

void Pulse(CameraController& cameras) {
    cameras.SetOutlineEnabled(true);
    cameras.SetOutlineMode(Outlining::OutlineMode::Pulse);
}

/// A ball in red light, drawn onto a transparent texture and shown in front of the camera.
void ShowStage(CameraController& cameras) {
    engine::SceneObject& stage = engine::Scenes::Active().Create("Stage");
    auto& camera = stage.Add<engine::Camera>();
    camera.Depth = -1;
    camera.LayerMask = engine::layer::Mask(engine::layer::TrophyStage);
    camera.Clear = engine::ClearMode::Color;
    camera.Background = {0, 0, 0, 0};
    camera.Target =
        std::make_shared<engine::RenderTarget>(engine::RenderTargetFormat{.Size = {512, 512}, .DepthBits = 16});
    stage.Add<engine::CameraLight>().Light = {.ToSun = {-1, 1, -0.5f}, .Sun = {1.5f, 0.2f, 0.1f}};

    engine::SceneObject& ball = stage.CreateChild("Ball");
    ball.Layer = engine::layer::TrophyStage;
    ball.Transform().SetLocal({{0, 0, 1.3f}});
    engine::MeshRenderer::AddTo(ball, engine::Shapes::Sphere(), std::make_shared<engine::Material>("Toon/Basic"));

    engine::SceneObject& card = cameras.MainCamera->Object().CreateChild("Card");
    card.Transform().SetLocal({{-0.6f, 0, 2}, engine::Euler(-90, 0, 0)});
    card.Add<engine::SpriteRenderer>().SetSprite({.Texture = camera.Target->Texture(), .PixelsPerUnit = 640});
}

/// Tints the light on the people; the location's own light is baked into its textures.
void TintAmbientLight(CameraController& cameras) {
    auto& settings = cameras.MainCamera->Object().Add<Rendering::CameraRenderSettings>();
    settings.SkyColor = {0.35f, 0.45f, 1, 1};
    settings.EquatorColor = {0.5f, 0.4f, 0.7f, 1};
    settings.GroundColor = {0.6f, 0.3f, 0.2f, 1};
}

void RaiseStorm(CameraController&) {
    for (engine::Renderer* renderer : engine::Renderer::All()) {
        const auto material = renderer->SharedMaterial();
        if (!material || material->ShaderName() != "Scenery/Leaves") continue;

        renderer->Properties.SetFloat("_Speed", 3);
        renderer->Properties.SetFloat("_Length", 0.5f);
        renderer->Properties.SetVector("_Direction", {1, 0, 0.4f, 0});
    }
}

struct ShownEffect {
    std::string_view Name;
    void (*SwitchOn)(CameraController&);
};

constexpr ShownEffect ShownEffects[] = {
    {"occlusion", Adorn<Adornment::ScreenSpaceAambientOcclusion>},
    {"bloom", Adorn<Adornment::Bloom>},
    {"antialiasing", Adorn<Adornment::Antialiasing>},
    {"contrast", Adorn<Adornment::ContrastEnchance>},
    {"outline", [](CameraController& cameras) { cameras.SetOutlineEnabled(true); }},
    {"pulse", Pulse},
    {"highlight", [](CameraController& cameras) { cameras.SetHighlightingEnabled(true); }},
    {"grey", [](CameraController& cameras) { cameras.Object().Add<Grayscaler>(); }},
    {"circle", GreyAround<GreyShape::TypeCircle>},
    {"rectangle", GreyAround<GreyShape::TypeRect>},
    {"trapezium", GreyAround<GreyShape::TypeTrapezium>},
    {"dark-circle", [](CameraController&) { Veil("BlackoutCircle"); }},
    {"dark-trapezium", [](CameraController&) { Veil("BlackoutTrapezium"); }},
    {"stage", ShowStage},
    {"ambient", TintAmbientLight},
    {"wind", RaiseStorm}};

void OpenImageEffects(const CommandLine& commandLine) {
    DeveloperScene::Named("club").Open(commandLine);
    Grid::CHM->PlayerCharacter()->RootTransform().Object().Add<Outlining::Highlighter>();

    std::istringstream names(commandLine.Text("--show", "outline,trapezium"));
    for (std::string name; std::getline(names, name, ',');) {
        const ShownEffect* effect = std::ranges::find(ShownEffects, name, &ShownEffect::Name);
        if (effect == std::end(ShownEffects)) throw UsageError("--show does not know '" + name + "'.");
        effect->SwitchOn(*Grid::ENV->CameraController);
    }
}

const DeveloperScene imageEffectsScene{
    "image-effects",
    "the scene club with effects (--show, joined by commas: occlusion bloom antialiasing contrast outline pulse "
    "highlight grey circle rectangle trapezium dark-circle dark-trapezium stage ambient wind)",
    OpenImageEffects};

}  // namespace
