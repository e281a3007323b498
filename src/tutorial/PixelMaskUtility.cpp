#include "tutorial/PixelMaskUtility.h"

#include "core/util/Vector3Utils.h"
#include "engine/render/Camera.h"
#include "match/physics/court/Area.h"

std::optional<glm::vec3> PixelMaskUtility::ScreenToWorld(glm::vec2 screenPosition) {
    const engine::Camera* camera = engine::Camera::Main();
    if (!camera) return std::nullopt;

    const engine::Ray ray = camera->ScreenPointToRay(screenPosition);
    if (ray.Direction.y >= 0) return std::nullopt;
    return ray.Origin - ray.Direction * (ray.Origin.y / ray.Direction.y);
}

bool PixelMaskUtility::IsPointInArea(const Area& area, glm::vec2 screenPosition, RectBorder border) {
    const std::optional<glm::vec3> position = ScreenToWorld(screenPosition);
    return position && IsPointInArea(area, *position, border);
}

bool PixelMaskUtility::IsPointInArea(const Area& area, glm::vec3 position, RectBorder border) {
    if (area.AreaPoints.empty()) return false;

    std::array<glm::vec2, 4> corners;
    std::ranges::transform(border.Around(CornersOf(area)), corners.begin(),
                           [](glm::vec3 corner) { return Vector3Utils::GetVector2(corner); });
    return Vector3Utils::IsInsidePolygon(corners, Vector3Utils::GetVector2(position));
}
