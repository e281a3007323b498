// The mean of what one texel of a smaller target covers.

#include "Include/ScreenPass"

#ifdef FRAGMENT
uniform vec2 _Stride;  // that texel

vec4 Shade(vec2 place) {
    vec2 reach = _Stride / 4.0;
    return (texture(_MainTex, place + reach) + texture(_MainTex, place + vec2(reach.x, -reach.y)) +
            texture(_MainTex, place - reach) + texture(_MainTex, place - vec2(reach.x, -reach.y))) / 4.0;
}
#endif
