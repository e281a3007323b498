#include "presentation/scenery/SkylineController.h"

#include "engine/math/Math.h"
#include "engine/render/Texture.h"
#include "engine/scene/SceneObject.h"
#include "engine/storage/Resources.h"

namespace {

/// Behind the trees and in front of the location's own hills.
constexpr glm::vec3 SkylinePlace{0, -1, 235};
constexpr float SkylineWidth = 420;  // metres

}  // namespace

void SkylineController::AddTo(engine::SceneObject& scenery) {
    engine::SceneObject& skyline = scenery.CreateChild("Skyline");
    skyline.Transform().SetLocal({SkylinePlace, engine::Euler(-90, 0, 0)});
    skyline.Add<engine::SpriteRenderer>([](engine::SpriteRenderer& renderer) { renderer.SetEnabled(false); });
    skyline.Add<SkylineController>();
}

void SkylineController::SetSkyline(bool previous) {
    if (Skylines.empty()) LoadSkylines();

    const std::size_t count = Skylines.size() + SkylineObjects.size();
    _id = (_id + (previous ? count - 1 : 1)) % count;

    auto& renderer = *Object().Get<engine::SpriteRenderer>();
    renderer.SetEnabled(_id < Skylines.size());
    if (renderer.IsEnabled()) renderer.SetSprite(Skylines[_id]);
    for (std::size_t i = 0; i < SkylineObjects.size(); ++i) {
        SkylineObjects[i]->SetActive(i + Skylines.size() == _id);
    }
}

void SkylineController::LoadSkylines() {
    for (const std::string& name : engine::Resources::List("locations/skylines")) {
        const auto picture = engine::Texture::Load(name);
        const float pixelsPerUnit = static_cast<float>(picture->Width()) / SkylineWidth;
        Skylines.push_back({.Texture = picture, .Pivot = {0.5f, 0}, .PixelsPerUnit = pixelsPerUnit});
    }
    if (engine::SceneObject* own = Object().Parent()->FindChild("ClubSkyline")) SkylineObjects.emplace_back(own);
}
