// Buildings, trunks, the landscape.

#include "Include/Scenery"

void main() {
#ifdef VERTEX
    Show(WorldPosition());
#else
    pixel = vec4(BakedColor().rgb, 1.0);
#endif
}
