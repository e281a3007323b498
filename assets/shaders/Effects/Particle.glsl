// A soft dot, or an ellipse where its ribbon is longer than wide.
#include "Include/Ribbon"

#ifdef FRAGMENT
void main() {
    pixel = vec4(tint.rgb, tint.a * (1.0 - smoothstep(0.35, 1.0, length(place))));
}
#endif
