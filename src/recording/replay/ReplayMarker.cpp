#include "recording/replay/ReplayMarker.h"

#include "engine/render/Material.h"
#include "engine/render/Shapes.h"
#include "engine/render/renderers/MeshRenderer.h"
#include "engine/scene/Scene.h"

void ReplayMarker::ShowAt(glm::vec3 position, engine::Color color) {
    if (!_sphere) {
        const auto sphere = [&](engine::SceneObject& object) {
            object.Name = _name;
            engine::MeshRenderer::AddTo(object, engine::Shapes::Sphere(),
                                        std::make_shared<engine::Material>("Toon/Basic"));
        };
        _sphere = &engine::Instantiate<engine::MeshRenderer>(sphere, nullptr, {.Position = position, .Scale = _size});
    }
    _sphere->Material().SetColor(engine::Material::MainColor, color);
    _sphere->Transform().SetPosition(position);
    Show(true);
}

void ReplayMarker::Show(bool isShown) const {
    if (_sphere) _sphere->Object().SetActive(isShown);
}

void ReplayMarker::Clear() {
    if (_sphere) engine::Destroy(_sphere->Object());
    _sphere = nullptr;
}
