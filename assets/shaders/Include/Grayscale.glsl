// Greys the scene outside a shape. The including file gives `Outside`: how far out a place is, in screen widths.

#include "Include/ScreenPass"

#ifdef FRAGMENT
uniform float _Threshold = 0.01;  // the soft edge
uniform float _H2W = 1.0;

float Outside(vec2 place);

// From shares of the screen's sides into shares of its width, in which a circle is round.
vec2 InWidths(vec2 place) {
    return place * vec2(1.0, _H2W);
}

vec4 Shade(vec2 place) {
    vec4 scene = texture(_MainTex, place);
    float grey = smoothstep(0.0, max(_Threshold, 1e-5), Outside(InWidths(place)));
    return vec4(mix(scene.rgb, vec3(Luminance(scene.rgb) * 0.75), grey), scene.a);
}
#endif
