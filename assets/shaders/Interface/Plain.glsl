//! queue transparent
//! blend premultiplied
//! depth off
//! cull off
// Where a processor draws: large panels without letters and pictures.
#define WITHOUT_ATLAS
#include "Include/Interface"

#ifdef FRAGMENT
out vec4 outColor;

void main() {
    outColor = InterfaceColor();
}
#endif
