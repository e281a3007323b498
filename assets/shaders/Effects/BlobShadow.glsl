// A soft round patch of shade on a square.

//! queue marker
//! blend multiply
//! depth test

#include "Include/Mesh"
#include "Include/Light"

#ifdef VERTEX
out vec2 fromCenter;

void main() {
    fromCenter = uv * 2.0 - 1.0;
    Place(WorldPosition());
}
#else
uniform float _Strength;
in vec2 fromCenter;

void main() {
    float shade = _Strength * (1.0 - smoothstep(0.3, 1.0, length(fromCenter)));
    pixel = vec4(mix(vec3(1.0), _ShadeColor * 0.95, shade), 1.0);
}
#endif
