#pragma once

#include <glm/vec3.hpp>

#include "engine/scene/Component.h"

/// Lets the plants of its renderer sway: it hands the wind to their shader, assets/shaders/Scenery/Leaves.
class VertexAnimation : public engine::Component {
public:
    float Speed() const { return _speed; }
    void SetSpeed(float speed) { Set(_speed, speed); }
    glm::vec3 Direction() const { return _dirr; }
    void SetDirection(glm::vec3 direction) { Set(_dirr, direction); }
    float Length() const { return _lenght; }
    void SetLength(float length) { Set(_lenght, length); }

    template <class V> static void Fields(V& v) {
        v("_colorCheck", &VertexAnimation::_colorCheck);
        v("_speed", &VertexAnimation::_speed);
        v("_dirr", &VertexAnimation::_dirr);
        v("_lenght", &VertexAnimation::_lenght);
    }

protected:
    void OnCreate() override { WriteToShader(); }

private:
    template <class T> void Set(T& field, T value) {
        field = value;
        WriteToShader();
    }
    void WriteToShader() const;

    bool _colorCheck = true;  // the vertices' colour says how much each follows; otherwise its height does
    float _speed = 1;         // radians a second
    glm::vec3 _dirr{0};
    float _lenght = 1;  // metres to either side
};
