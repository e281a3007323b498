#include "presentation/club/ClubBuilding.h"

#include "engine/scene/SceneObject.h"

engine::Transform& ClubBuilding::HudHost() const {
    engine::SceneObject* host = Object().FindChild(HudHostName);
    return host ? host->Transform() : Transform();
}
