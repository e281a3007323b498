// A line in the colour of its points, with smooth edges.

#include "Include/Ribbon"

#ifdef FRAGMENT
void main() {
    pixel = vec4(tint.rgb, tint.a * clamp((1.0 - abs(place.y)) / fwidth(place.y), 0.0, 1.0));
}
#endif
