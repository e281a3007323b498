#pragma once

#include <glm/vec3.hpp>

#include "engine/scene/Component.h"
#include "engine/scene/Transform.h"

/// Rocks its object like a boat. No two places do it in the same beat.
class AnimWiggle : public engine::Component {
public:
    glm::vec3 pivot{0};      // from where the object stands
    glm::vec3 amplitude{0};  // the axis, of any length
    float speed = 1;         // how far apart neighbours are in their beat

    template <class V> static void Fields(V& v) {
        v("pivot", &AnimWiggle::pivot);
        v("amplitude", &AnimWiggle::amplitude);
        v("speed", &AnimWiggle::speed);
    }

protected:
    void OnStart() override { _start = Transform().World(); }

private:
    void OnFrame() override;

    engine::Placement _start;
};
