// Only what is nearly white, for the bloom: the mean of the four by four pixels that one texel of the target covers.

#include "Include/ScreenPass"

#ifdef FRAGMENT
uniform vec2 _Stride;  // that texel

vec3 Bright(vec2 place) {
    vec3 color = texture(_MainTex, place).rgb;
    return color * smoothstep(0.8, 1.0, Luminance(color));
}

vec4 Shade(vec2 place) {
    vec2 reach = _Stride / 4.0;
    return vec4(Bright(place + reach) + Bright(place + vec2(reach.x, -reach.y)) + Bright(place - reach) +
                    Bright(place - vec2(reach.x, -reach.y)), 4.0) / 4.0;
}
#endif
