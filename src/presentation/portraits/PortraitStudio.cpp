#include "presentation/portraits/PortraitStudio.h"

#include <map>

#include "data/catalogue/CharacterSkinInfo.h"
#include "data/profile/PlayerData.h"
#include "data/rules/Ownership.h"
#include "engine/animation/Animator.h"
#include "engine/animation/ShownPose.h"
#include "engine/render/Camera.h"
#include "engine/render/CameraLight.h"
#include "engine/render/RenderTarget.h"
#include "engine/render/device/Graphics.h"
#include "engine/render/renderers/SkinnedMeshRenderer.h"
#include "engine/scene/Engine.h"
#include "engine/scene/Scene.h"
#include "match/character/animation/AnimationUtils.h"
#include "match/character/animation/AnimatorControllers.h"
#include "match/character/model/BaseCharacter.h"
#include "match/character/model/CharacterBody.h"
#include "ui/framework/widgets/UISpriteManager.h"

namespace {

/// Far below every location, where only this camera looks.
constexpr glm::vec3 Stage{0, -300, 0};
constexpr float Turn = 196, EyeHeight = 1.642f, ShownHeight = 0.42f, Distance = 3.2f;
constexpr int PictureSize = 256;
constexpr float StandingUpright = 4;  // of the ways to be ready

struct Look {
    BodyTypes Body;
    std::int32_t Top;
    CharacterParams::Colors Colors;
    PortraitStudio::Mood Mood;

    auto operator<=>(const Look&) const = default;
};

struct Album {
    std::map<Look, engine::UiSprite> Pictures;
};

/// Without a trace of a smile, people in lists look sullen.
constexpr struct {
    PortraitStudio::Mood Mood;
    std::string_view BlendShape;
    float Share;
} Expressions[] = {{PortraitStudio::Mood::Calm, "smile", 0.7f},
                   {PortraitStudio::Mood::Glad, "smile", 1},
                   {PortraitStudio::Mood::Glad, "mouth_open", 0.7f},
                   {PortraitStudio::Mood::Annoyed, "frown", 1}};

void PullFace(engine::SkinnedMeshRenderer& head, PortraitStudio::Mood mood) {
    for (std::size_t shape = 0; const engine::BlendShape& known : head.SharedMesh()->Data().BlendShapes) {
        for (const auto& pull : Expressions) {
            if (pull.Mood != mood || pull.BlendShape != known.Name) continue;
            head.SetBlendShapeWeight(shape, pull.Share * engine::SkinnedMeshRenderer::FullWeight);
        }
        ++shape;
    }
}

BaseCharacter& Pose(const PlayerData& person, PortraitStudio::Mood mood) {
    auto& model = engine::Instantiate<BaseCharacter>([](engine::SceneObject& object) { object.Add<BaseCharacter>(); });
    model.Init(std::make_shared<PlayerData>(person), "Portrait", PlayerCourtSides::None);
    model.SetPosition(Stage);
    model.RootTransform().SetRotation(engine::Euler(0, Turn, 0));

    engine::Animator& animator = model.Body()->Animator();
    animator.SetController(AnimatorControllers::Match());
    animator.ApplyRootMotion = false;
    animator.SetFloat(AnimationUtils::READY_PARAMETR_HASH, StandingUpright);
    animator.Update(0);
    animator.Shown().Show();
    PullFace(model.Body()->Head(), mood);
    return model;
}

/// As a file would hold it: the edges were drawn onto black, and have its share in their colours.
engine::Bitmap Developed(engine::RenderTarget& film) {
    engine::Graphics& device = engine::Graphics::Current();
    engine::RenderTarget* const before = device.Target();
    device.SetTarget(&film);
    engine::Bitmap picture = device.ReadPixels();
    device.SetTarget(before);
    for (std::size_t pixel = 0; pixel < picture.Bytes.size(); pixel += 4) {
        const int alpha = picture.Bytes[pixel + 3];
        for (std::size_t channel = pixel; alpha > 0 && channel < pixel + 3; ++channel) {
            picture.Bytes[channel] = static_cast<std::uint8_t>(std::min(picture.Bytes[channel] * 255 / alpha, 255));
        }
    }
    return picture;
}

engine::UiSprite Take(const PlayerData& person, PortraitStudio::Mood mood) {
    BaseCharacter& model = Pose(person, mood);
    engine::SceneObject& tripod = engine::Scenes::Active().Create("Portrait camera");
    tripod.Transform().SetPosition(Stage + glm::vec3(0, EyeHeight, -Distance));
    tripod.Add<engine::CameraLight>().Light = {.ToSun = {-0.45f, 0.62f, -0.68f}};
    auto& camera = tripod.Add<engine::Camera>();
    camera.FieldOfView = 2 * std::atan(ShownHeight / 2 / Distance) * engine::Rad2Deg;
    camera.Clear = engine::ClearMode::Color;
    camera.Background = {0, 0, 0, 0};
    camera.Target = std::make_shared<engine::RenderTarget>(
        engine::RenderTargetFormat{.Size = glm::ivec2(PictureSize), .DepthBits = 24});
    camera.Render();
    engine::Bitmap picture = Developed(*camera.Target);
    model.DestoryCharacter();
    engine::Destroy(tripod);
    return engine::UiSprite(std::make_shared<engine::Texture>(
        std::move(picture), engine::Sampling{.MipLevels = engine::Sampling::AllMipLevels}));
}

}  // namespace

engine::UiSprite PortraitStudio::PictureOf(const PlayerData& person, Mood mood) {
    const CharacterSkinInfo& skin = PlayerDataUtility::GetSkin(person);
    if (engine::Graphics::Current().IsNull()) return UISpriteManager::GetCharacterBodyIcon(skin);

    const CharacterParams& worn = person.PlayerCharacterParams;
    const Look look{skin.Type, worn.ClothesTop, worn.TopColors, mood};
    engine::UiSprite& picture = engine::Engine::Service<Album>().Pictures[look];
    if (!picture) picture = Take(person, mood);
    return picture;
}
