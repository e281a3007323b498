//! queue transparent
//! blend premultiplied
//! depth off
//! cull off
#include "Include/Interface"

#ifdef FRAGMENT
out vec4 outColor;

void main() {
    vec4 color = InterfaceColor();
    outColor = vec4(vec3(dot(color.rgb, vec3(0.299, 0.587, 0.114))), color.a);
}
#endif
