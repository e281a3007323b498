// Vertex colours with alpha, flat on the court.

//! queue marker
//! blend alpha
//! depth test

#include "Include/Mesh"

#ifdef VERTEX
uniform vec4 _Color = vec4(1.0);
out vec4 tint;

void main() {
    tint = color * _Color;
    Place(WorldPosition());
}
#else
in vec4 tint;

void main() {
    pixel = tint;
}
#endif
