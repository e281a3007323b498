#include "presentation/scenery/FX_TextureScroll.h"

#include "engine/render/renderers/Renderer.h"
#include "engine/scene/SceneObject.h"
#include "engine/scene/SceneryClock.h"

void FX_TextureScroll::OnFrame() {
    auto* renderer = Object().Get<engine::Renderer>();
    if (!globalOn || !renderer) return;

    _timer += engine::SceneryTime().Delta();
    if (_timer <= globalFps) return;

    _timer -= globalFps;
    renderer->Properties.SetTextureOffset(engine::Material::MainTexture,
                                          static_cast<float>(engine::SceneryTime().Now()) * speed);
}
