#include "engine/ui/events/Dim.h"

#include <algorithm>
#include <vector>

#include "engine/ui/Canvas.h"
#include "engine/ui/Canvases.h"

namespace engine {
namespace {

std::vector<const Dim*> enabledDims;

bool IsShown(const Dim* dim) {
    const Canvas* root = dim->Rectangle().RootCanvas();
    return root && root->IsEnabled();
}

}  // namespace

bool Dim::IsAnyShown() {
    return std::ranges::any_of(enabledDims, IsShown);
}

bool Dim::Covers(const SceneObject& object) {
    const RectTransform* rect = enabledDims.empty() ? nullptr : object.Get<RectTransform>();
    if (!rect || !rect->RootCanvas()) return false;

    // The window or panel that brings the veil is not under it.
    return std::ranges::any_of(enabledDims, [&](const Dim* dim) {
        return IsShown(dim) && !dim->Object().IsWithin(object) && Canvases::IsDrawnBefore(*rect, dim->Rectangle());
    });
}

void Dim::OnEnable() {
    UiComponent::OnEnable();
    enabledDims.push_back(this);
}

void Dim::OnDisable() {
    UiComponent::OnDisable();
    std::erase(enabledDims, this);
}

}  // namespace engine
