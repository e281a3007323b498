#pragma once

#include <vector>

#include "engine/render/renderers/SpriteRenderer.h"

/// Tries other horizons behind the location, for developers: pictures, and the objects that the location itself has.
class SkylineController : public engine::Component {
public:
    /// Stands one below the location's scenery, without a skyline yet.
    static void AddTo(engine::SceneObject& scenery);

    std::vector<engine::Sprite> Skylines;
    std::vector<engine::Ref<engine::SceneObject>> SkylineObjects;

    /// One step through the pictures and then the objects, round and round.
    void SetSkyline(bool previous);

private:
    void LoadSkylines();

    std::size_t _id = 0;  // of the present one, among the pictures followed by the objects
};
