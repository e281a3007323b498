#include "engine/render/renderers/Renderer.h"

#include "engine/scene/Engine.h"
#include "engine/scene/SceneObject.h"

namespace engine {
namespace {

struct EnabledRenderers {
    std::vector<Renderer*> List;
};

}  // namespace

Material& Renderer::Material(std::size_t index) {
    if (!SharedMaterial(index)) throw Exception("The renderer of '" + Object().Name + "' has no material.");

    Slot& slot = _slots[index];
    if (!slot.IsOwn) slot = {std::make_shared<engine::Material>(*slot.Material), true};
    return *slot.Material;
}

std::shared_ptr<Material> Renderer::SharedMaterial(std::size_t index) const {
    return index < _slots.size() ? _slots[index].Material : nullptr;
}

std::vector<std::shared_ptr<Material>> Renderer::SharedMaterials() const {
    std::vector<std::shared_ptr<engine::Material>> materials;
    for (const Slot& slot : _slots) materials.push_back(slot.Material);
    return materials;
}

void Renderer::SetSharedMaterials(const std::vector<std::shared_ptr<engine::Material>>& materials) {
    _slots.clear();
    for (const auto& material : materials) _slots.push_back({material});
}

const std::vector<Renderer*>& Renderer::All() {
    return Engine::Service<EnabledRenderers>().List;
}

void Renderer::OnEnable() {
    Engine::Service<EnabledRenderers>().List.push_back(this);
}

void Renderer::OnDisable() {
    std::erase(Engine::Service<EnabledRenderers>().List, this);
}

const Material& Renderer::MaterialToDraw(std::size_t index) const {
    static const engine::Material unset("(no material)");
    return index < _slots.size() && _slots[index].Material ? *_slots[index].Material : unset;
}

}  // namespace engine
