// A painted dome that travels with the camera and lies behind everything.

//! queue sky
//! depth test
//! cull off

#include "Include/Mesh"

#ifdef VERTEX
out vec2 place;

void main() {
    place = uv;
    vec4 projected = _ViewProjection * vec4(mat3(ToWorld()) * position, 0.0);
    gl_Position = vec4(projected.xy, projected.w * 0.99999, projected.w);
}
#else
uniform sampler2D _MainTex;
in vec2 place;

void main() {
    pixel = vec4(texture(_MainTex, place).rgb, 1.0);
}
#endif
