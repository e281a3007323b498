// A tinted picture, unlit, seen from both sides.

//! queue marker
//! blend alpha
//! depth test
//! cull off

#include "Include/Mesh"

#ifdef VERTEX
out vec2 place;

void main() {
    place = uv;
    Place(WorldPosition());
}
#else
uniform sampler2D _MainTex;
uniform vec4 _Color = vec4(1.0);
in vec2 place;

void main() {
    pixel = texture(_MainTex, place) * _Color;
}
#endif
