// A solid gizmo: one colour, a little brighter on top so that its form can be read.

//! queue transparent
//! blend alpha
//! depth test

#include "Include/Mesh"

#ifdef VERTEX
uniform vec4 _Color;
out vec4 tint;

void main() {
    tint = vec4(_Color.rgb * (0.82 + 0.18 * normal.y + 0.06 * normal.x), _Color.a);
    Place(WorldPosition());
}
#else
in vec4 tint;

void main() {
    pixel = tint;
}
#endif
