// Depth alone, for the shadow map.

//! cull off

#include "Include/Mesh"

void main() {
#ifdef VERTEX
    Place(WorldPosition());
#endif
}
