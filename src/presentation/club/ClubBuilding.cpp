#include "presentation/club/ClubBuilding.h"

#include "engine/scene/SceneObject.h"

engine::Transform& ClubBuilding::HudHost() const {
    engine::SceneObject* host = Object().FindChild(HudHostName);
    return host ? host->Transform() : Transform();
}

void ClubBuilding::OnEnable() {
    EnvironmentObject::OnEnable();
    _instance = this;
}

void ClubBuilding::OnDisable() {
    if (_instance == this) _instance = nullptr;
}
