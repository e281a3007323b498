// Where a character runs: a ring with three gaps, which show how fast it spins, round a dot.

#include "Include/Marker"

#ifdef FRAGMENT
uniform vec4 _Color;

const float Third = 2.0944;

void main() {
    float radius = length(place);
    float ring = abs(Pixels(radius - 0.44 * size)) - Across(0.04 * size, 1.0);
    float fromGap = abs(mod(atan(place.y, place.x), Third) - Third / 2.0) * radius;
    float arcs = max(ring, (0.1 * size - fromGap) / length(fwidth(place)));
    pixel = Edged(vec4(0.0), _Color.rgb, min(arcs, Pixels(radius - 0.09 * size))) * _Color.a;
}
#endif
