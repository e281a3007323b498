//! queue transparent
//! blend premultiplied
//! depth test
//! cull off
#include "Include/Interface"

#ifdef FRAGMENT
out vec4 outColor;

void main() {
    outColor = InterfaceColor();
}
#endif
