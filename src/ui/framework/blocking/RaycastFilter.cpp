#include "ui/framework/blocking/RaycastFilter.h"

#include <algorithm>

#include "core/diagnostics/Log.h"
#include "engine/ui/files/LayoutClass.h"
#include "ui/framework/blocking/FullScreenBlocker.h"
#include "ui/framework/navigation/InputProcessors.h"

namespace UI {
namespace {

const engine::LayoutClass<IgnoreRaycastFilter> ignoreRaycastFilterClass{"IgnoreRaycastFilter"};

/// The marked objects. An object that is destroyed is marked no longer.
std::vector<engine::Ref<engine::SceneObject>>& Marked() {
    static std::vector<engine::Ref<engine::SceneObject>> marked;
    std::erase(marked, nullptr);
    return marked;
}

}  // namespace

void RaycastFilter::AddFilteredObject(engine::SceneObject& object) {
    if (std::ranges::count(Marked(), &object, &engine::Ref<engine::SceneObject>::Get) > 0) return;

    InputProcessors::Current();  // creates the processors, which are what asks the filter
    Marked().push_back(&object);
    Log::WriteFormat("Add raycast filter on {0}", object.Name);
}

void RaycastFilter::RemoveFilteredObject(engine::SceneObject& object) {
    if (std::erase(Marked(), &object) > 0) Log::WriteFormat("Remove raycast filter from {0}", object.Name);
}

void RaycastFilter::Clear() {
    while (!Marked().empty()) RemoveFilteredObject(*Marked().front());
}

std::vector<std::string> RaycastFilter::GetFilteredObjects() {
    std::vector<std::string> names;
    for (const auto& mark : Marked()) names.push_back(mark->Name);
    return names;
}

bool RaycastFilter::IsPassingFilter(const engine::SceneObject& object, int sortingPriority) {
    if (sortingPriority == InputLayer::Unfiltered) return true;
    if (FullScreenBlocker::IsActive()) return false;

    const auto& marked = Marked();
    return marked.empty() || std::ranges::any_of(marked, [&](const auto& mark) { return object.IsWithin(*mark); });
}

}  // namespace UI
