#pragma once

#include <string>
#include <vector>

#include "engine/scene/SceneObject.h"

namespace UI {

/// Says which objects may take input, on every canvas and in the scene. While any object is marked, only the marked
/// ones and all below them do; while a FullScreenBlocker lives, none does. Marks are a set, not a count.
class RaycastFilter {
public:
    static void AddFilteredObject(engine::SceneObject& object);
    static void AddFilteredObject(const engine::Component& control) { AddFilteredObject(control.Object()); }

    static void RemoveFilteredObject(engine::SceneObject& object);
    static void RemoveFilteredObject(const engine::Component& control) { RemoveFilteredObject(control.Object()); }

    static void Clear();
    /// The names of the marked objects.
    static std::vector<std::string> GetFilteredObjects();

    /// The pointer asks with 0, an input processor with its layer. InputLayer::Unfiltered always passes.
    static bool IsPassingFilter(const engine::SceneObject& object, int sortingPriority);
};

/// Marks an object whose input processors are asked whatever the filter says.
class IgnoreRaycastFilter : public engine::Component {};

}  // namespace UI
