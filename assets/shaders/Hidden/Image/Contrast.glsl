// Moves a pixel's brightness away from that of its surroundings; the limit keeps halos off strong edges.

#include "Include/ScreenPass"

#ifdef FRAGMENT
uniform sampler2D _BlurTex;
uniform float _Intensity = 0.5;

vec4 Shade(vec2 place) {
    const float limit = 0.1;
    vec4 scene = texture(_MainTex, place);
    float difference = Luminance(scene.rgb - texture(_BlurTex, place).rgb);
    return vec4(scene.rgb + clamp(difference, -limit, limit) * _Intensity, scene.a);
}
#endif
