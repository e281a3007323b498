// A streak that fades towards its tail and its edges.

#include "Include/Ribbon"

#ifdef FRAGMENT
uniform vec3 _Color2 = vec3(1.0);
uniform float _Alpha = 1.0;

void main() {
    float body = 1.0 - smoothstep(0.45, 1.0, abs(place.y));
    pixel = vec4(tint.rgb * _Color2, tint.a * _Alpha * body * (1.0 - place.x * place.x));
}
#endif
