// Cards that the texture cuts into leaves.

//! cull off

#include "Include/Scenery"

void main() {
#ifdef VERTEX
    Show(WorldPosition());
#else
    vec4 leaf = BakedColor();
    if (leaf.a < 0.45) discard;
    pixel = vec4(leaf.rgb, 1.0);
#endif
}
