#pragma once

#include <memory>
#include <vector>

#include "engine/scene/Component.h"

namespace engine {
class Material;
}

/// Gives the location other weather, for developers: the light stays. It sits on the sky of every location.
class SkyboxSwitcher : public engine::Component {
public:
    /// Loaded when they are first asked for; the location's own comes last.
    std::vector<std::shared_ptr<engine::Material>> Skyboxes;

    void NextSkybox();

private:
    void LoadSkyboxes();

    std::size_t _materialID = 0;
};
