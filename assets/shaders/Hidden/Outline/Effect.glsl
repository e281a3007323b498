// A crisp line where the blurred mask reaches beyond the sharp one, which is the main texture.

#include "Include/ScreenPass"

#ifdef FRAGMENT
uniform sampler2D _SceneTex, _BlurTex;
uniform vec4 _Color;
uniform float _Strength;  // -1 is unseen

vec4 Shade(vec2 place) {
    float line = smoothstep(0.08, 0.22, texture(_BlurTex, place).r) * (1.0 - texture(_MainTex, place).r);
    vec4 scene = texture(_SceneTex, place);
    return vec4(mix(scene.rgb, _Color.rgb, line * _Color.a * (0.5 + 0.5 * _Strength)), scene.a);
}
#endif
