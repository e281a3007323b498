#include "engine/ui/events/Raycaster.h"

#include "engine/ui/events/EventSystem.h"

namespace engine {

void Raycaster::OnEnable() {
    EventSystem::Current()._raycasters.push_back(this);
}

void Raycaster::OnDisable() {
    std::erase(EventSystem::Current()._raycasters, this);
}

}  // namespace engine
