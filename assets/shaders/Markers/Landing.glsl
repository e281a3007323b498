// Where the ball that won a point has landed: a ring round its footprint.

#include "Include/Marker"

#ifdef FRAGMENT
uniform vec4 _Color;

void main() {
    float ring = abs(Pixels(length(place) - size / 2.0)) - Across(0.04, 1.0);
    pixel = Edged(vec4(0.0), _Color.rgb, ring) * _Color.a;
}
#endif
