// A mesh in plain white, whatever stands in front of it.

//! depth off
//! cull off

#include "Include/Mesh"

void main() {
#ifdef VERTEX
    Place(WorldPosition());
#else
    pixel = vec4(1.0);
#endif
}
