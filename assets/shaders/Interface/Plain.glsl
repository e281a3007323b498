//! queue transparent
//! blend premultiplied
//! depth off
//! cull off
#define WITHOUT_ATLAS
#include "Include/Interface"

#ifdef FRAGMENT
out vec4 outColor;

void main() {
    outColor = InterfaceColor();
}
#endif
