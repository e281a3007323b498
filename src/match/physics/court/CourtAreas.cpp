#include "match/physics/court/CourtAreas.h"

#include "core/types/GameplayExtentions.h"
#include "engine/math/Random.h"
#include "engine/scene/SceneObject.h"

PlayerCourtSides CourtAreas::GetPointCourtSide(glm::vec3 point) const {
    return point.z > CourtCenter.z ? PlayerCourtSides::TopPlayer : PlayerCourtSides::BottomPlayer;
}

Area& CourtAreas::GetAreaByCourtSide(PlayerCourtSides side) const {
    return IsTop(side) ? *TopArea : *BottomArea;
}

bool CourtAreas::IsPositionInGameArea(glm::vec3 position) const {
    return CourtCollider.Contains(engine::WithY(position, CourtCollider.Max.y));
}

std::optional<glm::vec3> CourtAreas::NormalizePosition(std::optional<glm::vec3> position) const {
    if (!position) return std::nullopt;
    return NormalizePosition(*position);
}

glm::vec3 CourtAreas::ProjectPointToOtherCourtSide(glm::vec3 point) const {
    return {point.x, point.y, 2 * CourtCenter.z - point.z};
}

glm::vec3 CourtAreas::GetRandomHitPosition(PlayerCourtSides side, HitPoint::HitPoints pointType) const {
    const engine::Transform& parent = IsBottom(side) ? *TopHitPoints : *BottomHitPoints;
    std::vector<HitPoint*> markers = parent.Object().GetAllInChildren<HitPoint>();
    std::erase_if(markers, [pointType](const HitPoint* marker) { return marker->PointType != pointType; });
    return markers.at(engine::Random::Shared.Range(0, static_cast<int>(markers.size())))->Position();
}
