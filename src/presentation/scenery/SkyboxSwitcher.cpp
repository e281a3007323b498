#include "presentation/scenery/SkyboxSwitcher.h"

#include "engine/render/Texture.h"
#include "engine/render/renderers/Renderer.h"
#include "engine/scene/SceneObject.h"
#include "engine/storage/Resources.h"

void SkyboxSwitcher::NextSkybox() {
    if (Skyboxes.empty()) LoadSkyboxes();

    if (_materialID >= Skyboxes.size()) _materialID = 0;
    Object().Get<engine::Renderer>()->SetSharedMaterial(Skyboxes[_materialID++]);
}

void SkyboxSwitcher::LoadSkyboxes() {
    const std::shared_ptr<engine::Material> own = Object().Get<engine::Renderer>()->SharedMaterial();
    for (const std::string& name : engine::Resources::List("locations/skies")) {
        const auto& sky = Skyboxes.emplace_back(std::make_shared<engine::Material>(own->ShaderName()));
        sky->SetTexture(engine::Material::MainTexture, engine::Texture::Load(name));
    }
    Skyboxes.push_back(own);
}
