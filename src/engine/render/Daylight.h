#pragma once

#include "engine/math/Color.h"
#include "engine/scene/Component.h"

namespace engine {

class PropertyBlock;

/// What falls on a surface that faces up, sideways and down, in linear light.
struct AmbientLight {
    glm::vec3 Sky{0.42f, 0.46f, 0.54f};
    glm::vec3 Equator{0.36f, 0.36f, 0.38f};
    glm::vec3 Ground{0.24f, 0.21f, 0.18f};
};

/// Light for what moves, and the haze of the distance. Scenery carries its light in its colours.
struct Lighting {
    glm::vec3 ToSun{0.44f, 0.60f, -0.67f};
    glm::vec3 Sun{0.95f, 0.86f, 0.70f};
    AmbientLight Ambient;

    /// The share of the light on the ground that is left where something hides the sun.
    glm::vec3 Shade{0.38f, 0.44f, 0.55f};

    Color FogColor = Color::White;
    float FogStart = 50;   // metres from the camera
    float FogDensity = 0;  // for each metre from there on

    /// Under the names of assets/shaders/Include/Light.glsl.
    void WriteTo(PropertyBlock& globals) const;
};

/// Gives its scene the light. The one that was enabled last counts; without any there is a plain, friendly one.
class Daylight : public Component {
public:
    Lighting Light;

    static const Lighting& Current();

protected:
    void OnEnable() override;
    void OnDisable() override;
};

}  // namespace engine
