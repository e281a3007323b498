#include "engine/render/renderers/TrailRenderer.h"

#include "engine/render/Camera.h"
#include "engine/render/Picture.h"
#include "engine/scene/Clock.h"

namespace engine {

TrailRenderer::TrailRenderer() {
    SetSharedMaterial(std::make_shared<engine::Material>("Effects/Trail"));
}

void TrailRenderer::Clear() {
    _way.clear();
    _shown.clear();
}

void TrailRenderer::OnDisable() {
    Clear();
    Renderer::OnDisable();
}

std::optional<Bounds> TrailRenderer::Prepare() {
    return Ribbon::BoundsOf(_shown);
}

void TrailRenderer::OnLateFrame() {
    if (!Picture::IsStarted()) return;

    const double now = static_cast<double>(Time().Steps() - 1) + Time().ShownFraction();
    const double length = Max(Seconds / Clock::Step, 1e-3f);
    Record(now);
    ForgetBefore(now - length);

    const Camera* camera = Camera::Main();
    const glm::vec3 eye = camera ? camera->Transform().ShownPosition() : _way.back().Position;
    const float headDistance = glm::distance(eye, _way.back().Position);
    const double oldest = std::max(now - _way.front().Step, 1e-3);
    _shown.clear();
    for (const Visit& visit : _way) {
        // A young trail, too, has a thin end.
        const auto age = static_cast<float>((now - visit.Step) / oldest);
        const float closeness = headDistance > 0 ? Min(glm::distance(eye, visit.Position) / headDistance, 1) : 1;
        const float width = Width * WidthMultiplier * closeness * (1 - Square(age));
        _shown.push_back({visit.Position, width, Color32::From(Color::White), age});
    }
}

void TrailRenderer::Record(double now) {
    if (!_way.empty()) {
        if (now <= _way.back().Step) return;

        const auto contact = Transform().LastContact();
        if (contact && contact->Step > _way.back().Step && contact->Step < now) {
            _way.push_back({contact->Point, contact->Step});
        }
    }
    _way.push_back({Transform().ShownPosition(), now});
}

void TrailRenderer::ForgetBefore(double step) {
    while (_way.size() > 1 && _way[1].Step <= step) _way.erase(_way.begin());
    if (_way.size() < 2 || _way[0].Step >= step) return;

    // The tail slides along instead of jumping from point to point.
    const auto share = static_cast<float>((step - _way[0].Step) / (_way[1].Step - _way[0].Step));
    _way[0] = {glm::mix(_way[0].Position, _way[1].Position, share), step};
}

void TrailRenderer::Draw(const RenderPass& pass) {
    _ribbon.Add(_shown, pass.Eye);
    _ribbon.Flush(pass.Device, MaterialToDraw(0, pass), &Properties);
}

}  // namespace engine
