// A warm glow where the blurred mask reaches beyond the sharp one, which is the main texture.

#include "Include/ScreenPass"

#ifdef FRAGMENT
uniform sampler2D _SceneTex, _BlurTex;

vec4 Shade(vec2 place) {
    const vec3 glowColor = vec3(1.0, 0.93, 0.45);
    float glow = min(3.0 * texture(_BlurTex, place).r, 1.0) * (1.0 - texture(_MainTex, place).r);
    vec4 scene = texture(_SceneTex, place);
    return vec4(mix(scene.rgb, glowColor, glow), scene.a);
}
#endif
