/*
 * Swaps the layer of each listed renderer's object for the marked one and back; Activate and
 * Deactivate must alternate, since a second Activate would store the marked layer as the one to
 * return to.
 */
#include "presentation/camera/effects/Highlighter.h"

#include <ranges>

#include "engine/render/Camera.h"
#include "engine/render/renderers/Renderer.h"
#include "engine/scene/SceneObject.h"

namespace Outlining {

static_assert(Highlighter::HighlighterLayer == engine::layer::Marked);

// The stored layers go with the old list, so a call between Activate and Deactivate would send
// objects to layer 0.
void Highlighter::RefreshRenderers() {
    _renderers.clear();
    for (engine::Component* renderer : Object().GetAllInChildren<engine::Renderer>()) _renderers.push_back({renderer});
}

void Highlighter::Activate() {
    for (auto& [renderer, layer] : _renderers) {
        // Two renderers on one object of layer 3 store 3, then 7; going backwards, Deactivate
        // writes 7 first and 3 last.
        if (renderer) layer = std::exchange(renderer->Object().Layer, HighlighterLayer);
    }
}

void Highlighter::Deactivate() {
    // Backwards, because the second renderer of an object has found it already moved.
    for (const auto& [renderer, layer] : _renderers | std::views::reverse) {
        if (renderer) renderer->Object().Layer = layer;
    }
}

void Highlighter::OnEnable() {
    AllInstances.push_back(this);
    RefreshRenderers();
}

void Highlighter::OnDisable() {
    std::erase(AllInstances, this);
}

}  // namespace Outlining
