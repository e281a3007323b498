#pragma once

#include <optional>

#include "presentation/indicators/ShotCircleUI.h"

namespace UI::Tutorial {

/// A shot circle on the far half of the court, for a talk that speaks of it. It is there as long as this object is.
class ShotCirclePreview {
public:
    /// `radius` is in metres. The timing gives the circle its colour. Without a place it lies in a corner.
    ShotCirclePreview(ShotCircleGizmoTypes type, float radius, TimingState timing, std::optional<glm::vec3> place = {});
    ShotCirclePreview(const ShotCirclePreview&) = delete;
    ~ShotCirclePreview();

private:
    engine::Ref<engine::SceneObject> _circle;
};

}  // namespace UI::Tutorial
