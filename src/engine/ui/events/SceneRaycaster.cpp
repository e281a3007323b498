#include "engine/ui/events/SceneRaycaster.h"

#include <algorithm>

#include "engine/render/Camera.h"
#include "engine/ui/events/ClickBody.h"
#include "engine/ui/events/EventSystem.h"

namespace engine {
namespace {

constexpr std::size_t MaxHits = 10;

}  // namespace

void SceneRaycaster::Raycast(glm::vec2 screen, std::vector<PointerHit>& hits) {
    const Camera* own = Object().Get<Camera>();
    const Camera* camera = own ? own : Camera::Main();
    if (!camera) return;

    const Ray ray = camera->ScreenPointToRay(screen);
    const std::uint32_t layers = (camera->LayerMask | layer::Mask(layer::ClickBodies)) & EventMask;
    const std::size_t first = hits.size();
    for (const ClickBody* body : ClickBody::All()) {
        const std::optional<PointerHit> hit =
            layers & layer::Mask(body->Object().Layer) ? body->Raycast(ray) : std::nullopt;
        if (hit && hit->Distance <= camera->Far - camera->Near &&
            EventSystem::Current().PassesPointerFilter(body->Object())) {
            hits.push_back(*hit);
        }
    }
    std::ranges::sort(hits.begin() + first, hits.end(), {}, &PointerHit::Distance);
    hits.resize(std::min(hits.size(), first + MaxHits));
}

}  // namespace engine
