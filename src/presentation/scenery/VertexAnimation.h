#pragma once

#include <glm/vec3.hpp>

#include "engine/scene/Component.h"

/// Lets the plants of its renderer sway: it hands the wind to their shader, assets/shaders/Scenery/Leaves.
class VertexAnimation : public engine::Component {
public:
    template <class V> static void Fields(V& v) {
        v("_colorCheck", &VertexAnimation::_colorCheck);
        v("_speed", &VertexAnimation::_speed);
        v("_dirr", &VertexAnimation::_dirr);
        v("_lenght", &VertexAnimation::_lenght);
    }

protected:
    void OnCreate() override;

private:
    bool _colorCheck = true;  // the vertices' colour says how much each follows; otherwise its height does
    float _speed = 1;         // radians a second
    glm::vec3 _dirr{0};
    float _lenght = 1;  // metres to either side
};
