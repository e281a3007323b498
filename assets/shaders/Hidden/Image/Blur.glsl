// A bell curve over nine texels in one direction. A read between two texels weighs both.

#include "Include/ScreenPass"

#ifdef FRAGMENT
uniform vec2 _Stride;  // one texel in that direction

vec4 Pair(vec2 place, float texels) {
    return texture(_MainTex, place + _Stride * texels) + texture(_MainTex, place - _Stride * texels);
}

vec4 Shade(vec2 place) {
    return texture(_MainTex, place) * 0.204 + Pair(place, 1.407) * 0.304 + Pair(place, 3.294) * 0.094;
}
#endif
